namespace Zorlane.Engine.Core;

/// <summary>An instruction carried out by the state machine.</summary>
public abstract class ZoStateYieldInstruction<T> : ZoPoolableYieldInstruction<T> where T : ZoStateYieldInstruction<T>, new();
