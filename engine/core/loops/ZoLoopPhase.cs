namespace Zorlane.Engine.Core;

/// <summary>The moments of a frame at which loops are stepped.</summary>
public enum ZoLoopPhase { Update, FixedUpdate, OnGUI, LateUpdate, EndOfFrame }
