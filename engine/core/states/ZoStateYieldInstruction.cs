namespace Zorlane.Engine.Core;

/// <summary>An instruction that the state machine carries out.</summary>
public abstract class ZoStateYieldInstruction<T> : ZoPoolableYieldInstruction<T> where T : ZoStateYieldInstruction<T>, new();
