using Zorlane.Engine.Core;

namespace Zorlane.Engine.Config;

public abstract partial class ZoValue
{
    /// <summary>Applies the node if it is a command set instead of data. Returns whether it was one.</summary>
    public bool ProcessCommands(ZoJsonNode? node, ZoValueSource source)
    {
        // Free JSON is stored unchanged, because a command set in a command's content is meant for that command's target.
        if (this is IZoCommand or ZoJsonValue || ZoDynamicClassFactory.TryCreateCommandSet(node, source, this) is not { } commands)
            return false;
        ProcessCommandsInner(commands, source);
        return true;
    }

    /// <summary>Applies commands in order. The first one that fails ends the set.</summary>
    protected void ProcessCommandsInner(ZoCommandSet commands, ZoValueSource source)
    {
        foreach (var union in commands.Commands)
        {
            if (union is null || union.IsNullOrUndefined)
                continue;
            try
            {
                ProcessCommand(union.ValueNotNull, source);
            }
            catch (Exception e)
            {
                throw new ZoValidationException("Error processing command on object=" + KeyPath + "; Error=" + e.Message);
            }
        }
    }

    /// <summary>
    /// Carries out a command. Containers and references handle their own commands first and pass the others on to this method.
    /// </summary>
    protected virtual void ProcessCommand(ZoDictionary command, ZoValueSource source)
    {
        switch (command)
        {
            case ZoSetMergeRuleCommand setRule:
                MergeRule = setRule.Rule.Value;
                break;
            case ZoApplyValueCommand { Content.IsUndefined: true }:
                SetAsUndefined(source);
                break;
            case ZoApplyValueCommand apply:
                Decode(apply.Content.Value, source);
                break;
            case ZoCreateConfigFileCommand create:
                create.CreateFile();
                break;
            case ZoIfBuildNumberCommand condition:
                var block = condition.IsTrueFor(ZoAppConfig.Instance.BuildNumber) ? condition.IfBlock : condition.ElseBlock;
                if (block.DoesExist)
                    ProcessCommand(block, source);
                break;
            case ZoCommandSet commands:
                ProcessCommandsInner(commands, source);
                break;
            default:
                throw new ZoValidationException("Unsupported Command=" + command.GetType().Name + " for object=" + KeyPath);
        }
    }
}
