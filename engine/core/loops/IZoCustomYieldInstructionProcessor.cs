namespace Zorlane.Engine.Core;

/// <summary>Sees each instruction that a controller's loops yield, and answers the one to act on.</summary>
public interface IZoCustomYieldInstructionProcessor
{
    ZoYieldInstruction? ProcessYieldInstruction(ZoYieldInstruction? instruction);
}
