/*
 * Records which gem was drawn and from which mix; GetFromPool sets both on a record from the pool,
 * and Clear empties both.
 */
using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>A new gem was drawn from a mix.</summary>
public sealed class LuMoveResultsGemGroupEmitted : LuMoveResults<LuMoveResultsGemGroupEmitted>
{
    public LuGemGroup EmittedGem { get; private set; } = null!;
    public string MixName { get; private set; } = null!;

    public static LuMoveResultsGemGroupEmitted GetFromPool(float deltaTime, LuGemGroup emittedGem, string mixName)
    {
        ZoAssert.AssertIsNotNull(emittedGem);
        var record = Take(deltaTime);
        record.EmittedGem = emittedGem;
        record.MixName = mixName;
        return record;
    }

    /// <summary>
    /// Reads the gem's DebugID, so the text has to be made before Clear sets EmittedGem to null.
    /// </summary>
    public override string GetSpecificString() =>
        $"{nameof(LuMoveResultsGemGroupEmitted)}: Mix Name: {MixName} Piece ID: {EmittedGem.DebugID}";

    private protected override void Clear()
    {
        EmittedGem = null!;
        MixName = "";
    }
}
