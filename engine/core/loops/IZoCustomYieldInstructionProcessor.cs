namespace Zorlane.Engine.Core;

/// <summary>Receives each instruction that a controller's loops yield, and returns the instruction to carry out.</summary>
public interface IZoCustomYieldInstructionProcessor
{
    ZoYieldInstruction? ProcessYieldInstruction(ZoYieldInstruction? instruction);
}
