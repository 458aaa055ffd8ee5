namespace Zorlane.Engine.Core;

/// <summary>Hands time that one wait took too long over to the next one.</summary>
/// <param name="PrevType">The class of the instruction that was done.</param>
/// <param name="FloatValue">The overshoot, 0 or less.</param>
/// <param name="IsFrameSpent">Whether the waits before this one have already used up the frame's time step a second time.</param>
public readonly record struct ZoYieldInstructionStartData(Type? PrevType, float FloatValue, bool IsFrameSpent);
