using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>
/// One fall of the play layer, simulated in time. In every pass gems fall by one square where there is room; then squares that
/// nothing can fall into are filled from the side or with new gems, and time moves on to the next arrival.
/// </summary>
internal sealed class LuPieceDrop(LuGameLogic logic, LuMoveResults root)
{
    /// <summary>Seconds before the arrival of a square's last gem, from which on the next gem may follow.</summary>
    private const float AlmostArrived = 0.1f;

    private const float EmissionTime = 0.1f;
    private const float Acceleration = 200f;

    private readonly LuBoard _board = logic.Board;
    private readonly int _columns = logic.Board.Dimensions.X;
    private readonly int _rows = logic.Board.Dimensions.Y;

    /// <summary>Seconds until the gem of a square comes to rest there.</summary>
    private readonly float[,] _arrivals = new float[logic.Board.Dimensions.X, logic.Board.Dimensions.Y];

    // The speeds at which gems reached their squares. Slides and falls are kept apart: each continues only its own kind.
    private readonly float[,] _fallSpeeds = new float[logic.Board.Dimensions.X, logic.Board.Dimensions.Y];
    private readonly float[,] _slideSpeeds = new float[logic.Board.Dimensions.X, logic.Board.Dimensions.Y];

    private float _elapsed;
    private bool _isLeftFirst = true;

    public void Run()
    {
        float step = 0f;
        do
        {
            Advance(step);
            LetPiecesFall();
            FillOpenRuns();
            PlaceOrderedGems();
            step = FindNextArrival();
        }
        while (step > 0f);
    }

    private void Advance(float step)
    {
        _elapsed += step;
        for (int x = 0; x < _columns; x++)
        {
            for (int y = 0; y < _rows; y++)
            {
                if (_arrivals[x, y] > 0f)
                    _arrivals[x, y] -= step;
            }
        }
    }

    /// <summary>Goes upwards, so that a whole column starts to fall in one pass, each gem by one square.</summary>
    private void LetPiecesFall()
    {
        for (int y = _rows - 1; y >= 0; y--)
        {
            for (int x = 0; x < _columns; x++)
            {
                if (_arrivals[x, y] < AlmostArrived && _board.GetGemAt(x, y, 0) is null)
                    LetPieceFallInto(new ZoPointInt3d(x, y, 0));
            }
        }
    }

    private void LetPieceFallInto(ZoPointInt3d target)
    {
        float arrival = _arrivals[target.X, target.Y];
        LuMoveResults? answer;
        float speed = 0f;
        if (target.Y == 0)
        {
            answer = _board.OffBoardGemGenerator.OnSpaceBelow(_board, logic, LuBoard.NoSquare, target, null, out _);
        }
        else
        {
            var source = target + ZoPointInt3d.Up;
            if (_board.GetGemAt(source) is not { } above)
                return;
            var open = above.OnFindOpenSquare(_board, source);
            if (open.Y >= 0 && _arrivals[open.X, open.Y] > 0f)
                return;
            answer = above.OnSpaceBelow(_board, logic, source, target, _fallSpeeds, out speed);
        }
        Record(answer, _fallSpeeds, speed, arrival);
    }

    /// <summary>Fills the squares that nothing can fall into, from the side or with new gems.</summary>
    private void FillOpenRuns()
    {
        for (int y = _rows - 1; y >= 0; y--)
        {
            for (int x = 0; x < _columns; x++)
            {
                if (_arrivals[x, y] == 0f && _board.GetGemAt(x, y, 0) is null)
                    FillRun(x, y);
            }
        }
    }

    private void FillRun(int x, int bottom)
    {
        int top = FindTopOfRun(x, bottom);
        var target = new ZoPointInt3d(x, top, 0);
        var source = target + ZoPointInt3d.Up;
        var above = top == 0 ? _board.OffBoardGemGenerator : _board.GetGemAt(source);
        if (top > 0)
        {
            var open = above?.OnFindOpenSquare(_board, source) ?? source;
            if (open.Y >= 0 && _arrivals[x, open.Y] > 0f)
                return;
        }
        if (_board.HasOrderFor(target))
            return;

        float speed = 0f;
        var answer = top == 0
            ? above?.OnSpaceBelow(_board, logic, LuBoard.NoSquare, target, null, out speed)
            : above?.OnSpaceBelow(_board, logic, source, target, _fallSpeeds, out speed);
        if (answer is not null)
            Record(answer, _fallSpeeds, speed, startsIn: 0f);
        else if (!_board.HasOrderFor(target))
            SlideIntoRun(x, top, bottom);
    }

    /// <summary>The highest square that a gem could fall through down to this one. Holes are no obstacle.</summary>
    private int FindTopOfRun(int x, int bottom)
    {
        int top = bottom;
        for (int y = bottom; y >= 0; y--)
        {
            var square = new ZoPointInt3d(x, y, 0);
            if (_board.GetGemAt(square) is { } gem)
            {
                if (gem.OnFindOpenSquare(_board, square) == square)
                    break;
            }
            else if (_arrivals[x, y] != 0f)
            {
                break;
            }
            else
            {
                top = y;
            }
        }
        return top;
    }

    /// <summary>Lets a gem at rest slide in from a neighbouring column, into the highest square of the run where one can.</summary>
    private void SlideIntoRun(int x, int top, int bottom)
    {
        bool hasFailed = false;
        for (int y = top; y <= bottom; y = FindNextOpenRow(x, y))
        {
            if (SlideInto(new ZoPointInt3d(x, y, 0), out float speed) is { } slide)
            {
                Record(slide, _slideSpeeds, speed, startsIn: 0f);
                if (!hasFailed)
                    _isLeftFirst = !_isLeftFirst;
                return;
            }
            hasFailed = true;
        }
    }

    private LuMoveResults? SlideInto(ZoPointInt3d target, out float speed)
    {
        speed = 0f;
        if (target.Y == 0)
            return null;
        var first = _isLeftFirst ? ZoPointInt3d.Left : ZoPointInt3d.Right;
        return SlideFrom(target + ZoPointInt3d.Up + first, target, out speed)
            ?? SlideFrom(target + ZoPointInt3d.Up - first, target, out speed);
    }

    private LuMoveResults? SlideFrom(ZoPointInt3d source, ZoPointInt3d target, out float speed)
    {
        speed = 0f;
        return _board.GetGemAt(source) is { } gem && _arrivals[source.X, source.Y] == 0f
            ? gem.OnDiagonalSpaceBelow(_board, logic, source, target, _slideSpeeds, out speed)
            : null;
    }

    private int FindNextOpenRow(int x, int y)
    {
        do
            y++;
        while (y < _rows - 1 && _board.GetGemAt(x, y, 0) is not null);
        return y;
    }

    /// <summary>Adds a behaviour's result to the tree. After a movement the target square is busy until the gem arrives.</summary>
    private void Record(LuMoveResults? answer, float[,] speeds, float finalSpeed, float startsIn)
    {
        if (answer is null)
            return;
        if (answer is LuMoveResultsGemGroupMoved { InitialPosition: var from, FinalPosition: var to } moved)
        {
            int distanceX = to.X - from.X;
            int distanceY = to.Y - from.Y;
            float travelTime = MathF.Sqrt(distanceX * distanceX + distanceY * distanceY) / moved.Speed;
            _arrivals[to.X, to.Y] = startsIn + travelTime;
            speeds[to.X, to.Y] = finalSpeed;
            if (_board.IsPointOnBoard(from))
            {
                _arrivals[from.X, from.Y] = startsIn;
                speeds[from.X, from.Y] = 0f;
            }
        }
        answer.DeltaTime = _elapsed + startsIn;
        root.AddResultingAction(answer);
    }

    private void PlaceOrderedGems()
    {
        var orders = _board.GetGemOrders();
        for (int i = 0; i < orders.Count; i++)
        {
            var (mixNames, form) = orders[i];

            // Filling may shuffle the positions, but every gem must come out of the maker that ordered it.
            ZoPointInt3d[] asked = [.. form.Positions];
            logic.GemGenerator.FillGemOrder(form, mixNames, isBoard: true, wildBias: 1f);

            for (int k = 0; k < asked.Length; k++)
            {
                if (form.Gems[k] is not { } gem)
                    continue;
                form.Gems[k] = null;
                var position = form.Positions[k];
                PlaceGem(gem, position, form.Origins[Array.IndexOf(asked, position)], form.EmissionResults[k]);
            }
        }
        _board.DoneWithGemOrders();
    }

    private void PlaceGem(LuGemGroup gem, ZoPointInt3d position, ZoPointInt3d origin, LuMoveResults? emission)
    {
        _board.InsertGemAt(gem, position);
        float start = _arrivals[position.X, position.Y];
        float emissionTime = origin == LuBoard.NoSquare ? EmissionTime : (position.Y - origin.Y) / LuGameLogic.GemDropSpeed;
        _arrivals[position.X, position.Y] = start + emissionTime;
        _fallSpeeds[position.X, position.Y] = emissionTime * Acceleration;

        var sourceMix = logic.LevelDefinition.GetNamedMix((emission as LuMoveResultsGemGroupEmitted)?.MixName);
        for (int index = 0; index < gem.GetPieceCount(); index++)
        {
            var piece = gem.GetPieceAt(index);
            piece.MarkAsDropped();
            var created = LuMoveResultsGemPieceCreated.GetFromPool(
                _elapsed + start, LuMoveResultsGemPieceCreated.Reason.BoardRefill, position, piece, gem, index, null);
            created.SourceMix = sourceMix;
            created.MakerPosition = origin;
            if (index == 0 && emission is not null)
                created.TakeResultingActionsFrom(emission);
            root.AddResultingAction(created);
        }
        emission?.Dispose();
        gem.OnSpawned(null, _board, position, root, logic, 0);
    }

    /// <summary>Brings arrived gems to rest and returns the seconds until the next arrival; 0 when all are at rest.</summary>
    private float FindNextArrival()
    {
        float next = 0f;
        for (int x = 0; x < _columns; x++)
        {
            for (int y = 0; y < _rows; y++)
            {
                float arrival = _arrivals[x, y];
                if (arrival <= 0f)
                    _fallSpeeds[x, y] = _slideSpeeds[x, y] = 0f;
                else if (next == 0f || arrival < next)
                    next = arrival;
            }
        }
        return next;
    }
}
