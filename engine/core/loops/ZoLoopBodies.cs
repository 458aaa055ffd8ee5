namespace Zorlane.Engine.Core;

/// <summary>A loop's body that is called with a case. The case starts at 0 and changes with <see cref="ZoYield.SwitchCase"/>.</summary>
public delegate ZoYieldInstruction? ZoSwitchLoop(int state);

/// <summary>A loop's body that is called again each time its last instruction is done.</summary>
public delegate ZoYieldInstruction? ZoUpdateLoop();

/// <summary>Creates a new routine, which is resumed each time its last instruction is done, until it ends.</summary>
public delegate IEnumerator<ZoYieldInstruction?> ZoCoroutine();
