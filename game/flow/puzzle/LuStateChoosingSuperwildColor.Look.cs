using System.Numerics;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Host;
using static Lumbrel.Presentation.LuGemPieceAnimator;

namespace Lumbrel.Flow;

/// <summary>Lifts the superwild and its neighbours above the dimming, and lets the neighbours pulse.</summary>
public sealed partial class LuStateChoosingSuperwildColor
{
    private const float HighTideScale = 1f;
    private const float LowTideScale = 0.95f;
    private const float TimeToHighTide = 1f / 6f;
    private const float TimeToLowTide = 1f / 3f;

    /// <summary>The maximum change of the scale per second.</summary>
    private static readonly float _settlingSpeed = (HighTideScale - LowTideScale) / MathF.Min(TimeToLowTide, TimeToHighTide);

    private void HighlightGems()
    {
        if (_puzzleBoardView.SelectionDimming is { } dimming)
        {
            dimming.Object.Active = true;
            dimming.StartTransitionIn().Forget();
        }
        var superwild = _puzzleBoardView.GetViewForPosition(SuperwildSquare)!;
        Select(SuperwildView);
        superwild.SetSortingLayer(LuGemGroupView.FlyingLayer);

        _oldGemParent = superwild.CachedTransform.Parent;
        _adjacentGemsScaler = Host.Scenes.Create("Adjacent Gems Scaler", _oldGemParent).Transform;
        _adjacentGemsScaler.Position = superwild.CachedTransform.Position;
        StartLoop(PulseSize, "Pulse Size", immediateFirstStep: false, ZoLoopPhase.Update);
        foreach (var (square, gem, direction) in GetChoices())
        {
            ShowArrow(direction, isShown: true);
            MoveGems(square, _adjacentGemsScaler, LuGemGroupView.FlyingLayer);
            if (GetColoredView(square, gem) is { } view)
                Select(view);
        }
    }

    private void LowerGems()
    {
        Deselect(SuperwildView);
        _puzzleBoardView.GetViewForPosition(SuperwildSquare)!.SetSortingLayer(LuGemGroupView.RestingLayer);
        foreach (var (square, gem, direction) in GetChoices())
        {
            ShowArrow(direction, isShown: false);
            if (GetColoredView(square, gem) is { } view)
                Deselect(view);
        }
    }

    private void PutGemsBack()
    {
        foreach (var (square, _, _) in GetChoices())
            MoveGems(square, _oldGemParent, LuGemGroupView.RestingLayer);
        if (_puzzleBoardView.SelectionDimming is { } dimming)
            dimming.Object.Active = false;
        _adjacentGemsScaler?.Object.Destroy();
        _adjacentGemsScaler = null;
    }

    private static void Select(LuGemPieceView view)
    {
        view.StartStateForAllAnimators(AnimationState.SelectSuperwildColor, 0f).Forget();
        view.QueueStateForAllAnimators(AnimationState.SelectSuperwildColorIdle);
    }

    private static void Deselect(LuGemPieceView view)
    {
        view.StartStateForAllAnimators(AnimationState.SelectSuperwildColorCleanup, 0f).Forget();
        view.QueueStateForAllAnimators(AnimationState.IdleBoard);
    }

    /// <summary>The view of the piece that gives a group its colour.</summary>
    private LuGemPieceView? GetColoredView(ZoPointInt3d square, LuGemGroup gem)
    {
        var color = gem.GetMatchTag();
        return gem.Pieces.Find(piece => piece.HasTag(color)) is { } piece ? _puzzleBoardView.GetViewForPosition(square)?.GetViewForPiece(piece) : null;
    }

    private void MoveGems(ZoPointInt3d square, Transform? parent, string layer)
    {
        foreach (var entry in _puzzleBoardView.GetGemsInSquare(square.X, square.Y))
        {
            if (entry.Z < 0)
                continue;
            entry.View.CachedTransform.SetParent(parent);
            entry.View.SetSortingLayer(layer);
        }
    }

    private void ShowArrow(int direction, bool isShown)
    {
        var view = SuperwildView;
        if (((ReadOnlySpan<SceneObject?>)[view.UpArrow, view.DownArrow, view.LeftArrow, view.RightArrow])[direction] is { } arrow)
            arrow.Active = isShown;
    }

    /// <summary>Lets the neighbours shrink and grow until one of them is chosen.</summary>
    private IEnumerator<ZoYieldInstruction> PulseSize()
    {
        var lap = Lap.Start();
        while (!_hasChosen)
        {
            float time = lap.Now % (TimeToLowTide + TimeToHighTide);
            SetScale(time < TimeToLowTide
                ? Ease(HighTideScale, LowTideScale, time / TimeToLowTide)
                : Ease(LowTideScale, HighTideScale, (time - TimeToLowTide) / TimeToHighTide));
            yield return ZoYield.Continue;
        }
    }

    /// <summary>Returns the neighbours to their own size.</summary>
    private IEnumerator<ZoYieldInstruction?> RestoreSize()
    {
        float from = _adjacentGemsScaler?.LocalScale.X ?? HighTideScale;
        var lap = Lap.Start();
        float duration = MathF.Abs(from - HighTideScale) / _settlingSpeed;
        while (lap.Now < duration)
        {
            SetScale(Ease(from, HighTideScale, lap.Now / duration));
            yield return ZoYield.Continue;
        }
        SetScale(HighTideScale);
    }

    private static float Ease(float from, float to, float share) => float.Lerp(from, to, share * share * (3f - 2f * share));

    private void SetScale(float scale) => _adjacentGemsScaler?.LocalScale = new Vector3(scale, scale, 1f);
}
