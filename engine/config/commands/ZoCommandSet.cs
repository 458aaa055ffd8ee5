namespace Zorlane.Engine.Config;

/// <summary>
/// Commands in place of a value in a file. They are applied to that value in order: <c>{"_classId": "CommandSet", "Commands":
/// [{"_type": "AddLast", "_value": {"Content": 5}}]}</c>.
/// </summary>
public sealed class ZoCommandSet : ZoDynamicClass, IZoCommand
{
    public const string ClassIdCommandSet = "CommandSet";

    public readonly ZoList<ZoCommandUnion> Commands = new(ZoValidityChecks.NotEmpty);

    public ZoCommandSet() : base(ClassIdCommandSet)
    {
    }

    public ZoCommandSet(ZoValidityChecks checks) : base(checks)
    {
    }

    public override bool IsReadonly => true;

    public ZoCommandSet AddCommand(ZoCommand command, ZoValueSource source)
    {
        Commands.AddChild(new ZoCommandUnion(command), source);
        return this;
    }
}
