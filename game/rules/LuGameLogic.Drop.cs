namespace Lumbrel.Rules;

/// <summary>The fall of the pieces.</summary>
public sealed partial class LuGameLogic
{
    /// <summary>Lets everything fall and new gems come in, and tells from where, when and how fast.</summary>
    public LuMoveResults DropPieces() => throw new NotImplementedException();
}
