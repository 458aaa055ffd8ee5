namespace Zorlane.Engine.Core;

/// <summary>Passes the overshoot of one wait on to the next.</summary>
/// <param name="PrevType">The class of the finished instruction.</param>
/// <param name="FloatValue">The overshoot, 0 or less.</param>
/// <param name="IsFrameSpent">Whether the frame's time step was already subtracted a second time.</param>
public readonly record struct ZoYieldInstructionStartData(Type? PrevType, float FloatValue, bool IsFrameSpent);
