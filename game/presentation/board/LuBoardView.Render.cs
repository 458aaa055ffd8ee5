using System.Numerics;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Host;
using static Lumbrel.Presentation.LuBoardSquareAnimator;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Presentation;

/// <summary>Places the board and builds its views.</summary>
public partial class LuBoardView
{
    /// <summary>Groups without a visible square behind them.</summary>
    private static readonly LuGemFilter _hidesSquare = new(Tag.MissingSquare, LuGemFilter.Operator.Or, Tag.Maker);

    private readonly List<List<LuBoardSquareAnimator>> _backgrounds = [];

    /// <summary>
    /// Whether the lanes keep their round ends for now, although squares appear and disappear. <see cref="JoinSquares(int, float)"/>
    /// updates them.
    /// </summary>
    public bool KeepsLanes { get; set; }

    /// <summary>Counts the outer columns and rows that have only missing squares.</summary>
    public void MeasureMissingSquares(LuBoard board, out int leftColumns, out int rightColumns, out int topRows, out int bottomRows)
    {
        var (columns, rows) = (board.Dimensions.X, board.Dimensions.Y);
        leftColumns = rightColumns = topRows = bottomRows = 0;
        while (leftColumns < columns && IsColumnMissing(leftColumns))
            leftColumns++;
        while (rightColumns < columns && IsColumnMissing(columns - 1 - rightColumns))
            rightColumns++;
        while (topRows < rows && IsRowMissing(topRows))
            topRows++;
        while (bottomRows < rows && IsRowMissing(rows - 1 - bottomRows))
            bottomRows++;

        bool IsColumnMissing(int x)
        {
            for (int y = 0; y < rows; y++)
            {
                if (!IsMissing(x, y))
                    return false;
            }
            return true;
        }

        bool IsRowMissing(int y)
        {
            for (int x = 0; x < columns; x++)
            {
                if (!IsMissing(x, y))
                    return false;
            }
            return true;
        }

        bool IsMissing(int x, int y) => LuBoard.MissingSquareFilter.Matches(board.GetGemAt(x, y, 0));
    }

    /// <summary>Calculates the offsets of the board and the reels that centre the existing part of the board.</summary>
    public Vector3 CalculateCentering(LuBoard board, bool autoCenter, Vector3 manualCentering, out Vector3 reelCentering)
    {
        if (!autoCenter)
        {
            reelCentering = new Vector3(manualCentering.X, 0f, 0f);
            return manualCentering;
        }
        MeasureMissingSquares(board, out int left, out int right, out int top, out int bottom);
        var pitch = GetAligner(1, board.Dimensions.Y < 2 ? 0 : 1).Position - GetAligner(0, 0).Position;
        var centering = new Vector3(pitch.X * (right - left) * 0.5f, pitch.Y * (bottom - top) * 0.5f, 0f);

        // The reels move up to the last existing row.
        reelCentering = centering with { Y = centering.Y + bottom };
        return centering;
    }

    /// <summary>Draws a board from scratch and removes everything that was on the view before.</summary>
    public virtual void RenderBoard(LuBoard board, Vector3 centering)
    {
        Clear();
        Dimensions = board.Dimensions;
        _centering.LocalPosition = centering;
        for (int x = 0; x < Dimensions.X; x++)
        {
            _backgrounds.Add([]);
            _pieces.Add([]);
            for (int y = 0; y < Dimensions.Y; y++)
            {
                _backgrounds[x].Add(MakeSquare(x, y));
                _pieces[x].Add([]);
            }
        }

        MeasureMissingSquares(board, out int left, out int right, out int top, out int bottom);
        for (int x = 0; x < Dimensions.X; x++)
        {
            for (int y = 0; y < Dimensions.Y; y++)
            {
                foreach (var (z, gem) in board.GetGemsInSquare(x, y))
                    Place(new ZoPointInt3d(x, y, z), gem, MakeGroupView(gem, _gemViewParent, x, y));
                ShowSquare(x, y, !_hidesSquare.Matches(board.GetGemAt(x, y, 0)));
                SetButtonActive(x, y, x >= left && x < Dimensions.X - right && y >= top && y < Dimensions.Y - bottom);
            }
            JoinSquares(x);
        }
        KeepMarksInTray();
    }

    /// <summary>Updates the round ends of a column's lanes after a delay.</summary>
    public void JoinSquares(int x, float delay) =>
        ZoMasterLoopRunner.Instance.StartLoop(() => JoinLater(x, delay), "Join Squares", immediateFirstStep: true, ZoLoopPhase.Update);

    protected void ShowSquare(int x, int y, bool visible) =>
        _backgrounds[x][y].StartState(visible ? AnimationState.Visible : AnimationState.Hidden, 0f).Forget();

    private IEnumerator<ZoYieldInstruction?> JoinLater(int x, float delay)
    {
        yield return ZoYield.WaitForSeconds(delay);
        if (x < Dimensions.X)
            JoinSquares(x);
    }

    private void JoinSquares(int x)
    {
        if (KeepsLanes)
            return;
        for (int y = 0; y < Dimensions.Y; y++)
            _backgrounds[x][y].Object.Get<LuLaneSquare>()?.Join(above: HasSquare(x, y - 1), below: HasSquare(x, y + 1));
    }

    private bool HasSquare(int x, int y)
    {
        if (y < 0 || y >= Dimensions.Y)
            return false;
        foreach (var entry in _pieces[x][y])
        {
            if (entry.Z == 0)
                return !_hidesSquare.Matches(entry.Gem);
        }
        return true;
    }

    private void Clear()
    {
        // A game that ended during a move leaves flying pieces and rockets behind.
        ClearFakeViews();
        DestroyAllRockets();
        ClearScraps();
        _backgroundParent.DestroyChildren();
        for (int i = _gemViewParent.Children.Count - 1; i >= 0; i--)
        {
            if (Expect(_gemViewParent.Children[i].Object.Get<LuGemGroupView>()) is { } view)
                Return(view);
        }
        _pieces.Clear();
        _backgrounds.Clear();
    }

    private LuBoardSquareAnimator MakeSquare(int x, int y)
    {
        bool isOdd = x % 2 == 1;
        var template = y == Dimensions.Y - 1 ? (isOdd ? _boardSquareBottomPrefabOdd : _boardSquareBottomPrefabEven)
            : y == 0 ? (isOdd ? _boardSquareTopPrefabOdd : _boardSquareTopPrefabEven)
            : isOdd ? _boardSquareMiddlePrefabOdd : _boardSquareMiddlePrefabEven;
        var square = Host.Scenes.Copy(template, _backgroundParent);
        square.Name = $"Background_{x}_{y}";
        square.Transform.Position = GetAligner(x, y).Position;
        return square.Get<LuBoardSquareAnimator>()
            ?? throw new InvalidOperationException($"{template.Name} has no {nameof(LuBoardSquareAnimator)} on its root.");
    }

    private LuGemGroupView MakeGroupView(LuGemGroup gem, Transform parent, int x, int y)
    {
        var view = Pools.GetFromPool(_gemGroupPrefab, parent).Get<LuGemGroupView>()
            ?? throw new InvalidOperationException($"{_gemGroupPrefab.Name} has no {nameof(LuGemGroupView)} on its root.");
        view.Transform.Position = GetAligner(x, y).Position;
        view.RenderGem(gem);
        return view;
    }

    private void Return(LuGemGroupView view)
    {
        view.ClearPieceViews();
        Pools.ReturnToPool(view.Object);
    }
}
