using System.Numerics;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Flow;

/// <summary>Shows patterns that bring a whole new board: a picture of the old one slides out while the new one slides in.</summary>
public sealed partial class LuStateApplyingPatterns
{
    /// <summary>The gap, in squares.</summary>
    private const float _distanceBetweenBoards = 2f;

    private SlideShow? _boardSlides, _reelSlides;

    public override void DoStop(string nextStateName)
    {
        _boardSlides?.End();
        _reelSlides?.End();
        base.DoStop(nextStateName);
    }

    private IEnumerator<ZoYieldInstruction?> SlidePatterns()
    {
        while (_controller.HasMatchControllers())
            yield return ZoYield.Continue;

        var board = _boardSlides = new SlideShow(_puzzleBoardView);
        var reels = _reelSlides = new SlideShow(_puzzleReelView);
        while (Queue.Count > 0)
        {
            if (ApplyNext(boardPattern: true) is { } boardPattern)
                board.Add(boardPattern, DrawBoard);
            if (ApplyNext(boardPattern: false) is { } reelPattern)
            {
                SetReelsFrozen(true);
                reels.Add(reelPattern, DrawReels);
            }
        }

        // Pieces in flight don't move with the board.
        for (int i = _puzzleBoardView.FakeViews.Count - 1; i >= 0; i--)
            _puzzleBoardView.FakeViews[i].SetParent(_puzzleBoardView.Transform.Parent);

        board.ShowFirst();
        reels.ShowFirst();
        yield return ZoYield.Continue;

        float boardTime = 0f, reelTime = 0f;
        while (board.HasNext || reels.HasNext || boardTime > 0f || reelTime > 0f)
        {
            if (boardTime <= 0f && board.HasNext)
                boardTime = board.SlideNext();
            if (reelTime <= 0f && reels.HasNext)
                reelTime = reels.SlideNext();
            yield return WaitForNext(ref boardTime, ref reelTime);
        }
    }

    private void DrawBoard() => _puzzleBoardView.RenderBoard(Logic.Board, CalculateCentering(out _));

    private void DrawReels()
    {
        CalculateCentering(out var reelCentering);
        _puzzleReelView.RenderBoard(Logic.Reels, reelCentering with { Y = 0f });
        SetReelsFrozen(false);
        for (int x = 0; x < Logic.Reels.Dimensions.X; x++)
            _puzzleReelView.GetSpringControllerAt(x)?.ApplyStateInstantly();
    }

    private void SetReelsFrozen(bool frozen)
    {
        for (int x = 0; x < Logic.Reels.Dimensions.X; x++)
            _puzzleReelView.GetSpringControllerAt(x)?.SetFrozen(frozen);
    }

    /// <summary>A board with pictures of what it was before each of its patterns.</summary>
    private sealed class SlideShow(LuBoardView view)
    {
        private readonly List<LuBoardView> _pictures = [];
        private readonly List<(float Time, ZoPointInt2d Distance, bool EaseIn, bool EaseOut)> _slides = [];
        private readonly Vector3 _home = view.Transform.Position;
        private int _next;

        public bool HasNext => _next < _slides.Count;

        public void Add(LuMoveResultsApplyPattern pattern, Action drawAnew)
        {
            var picture = view.TakePicture();
            picture.Transform.Position = _home;
            _pictures.Add(picture);
            _slides.Add((pattern.AnimationTime, pattern.BoardSlideDistance, pattern.EaseIn, pattern.EaseOut));
            drawAnew();
            picture.SetVisible(false);
            pattern.Dispose();
        }

        public void ShowFirst()
        {
            if (_pictures.Count == 0)
                return;
            view.SetVisible(false);
            _pictures[0].SetVisible(true);
        }

        /// <summary>Returns the duration in seconds.</summary>
        public float SlideNext()
        {
            var slide = _slides[_next];
            var leaving = _pictures[_next];
            var coming = _next + 1 < _pictures.Count ? _pictures[_next + 1] : view;
            leaving.SetVisible(true);
            coming.SetVisible(true);
            if (_next > 0)
                _pictures[_next - 1].SetVisible(false);
            _next++;

            var way = GetWay(slide.Distance);
            var from = leaving.Transform.Position;
            coming.Transform.Position = from + way;
            Slide(coming, from);
            Slide(leaving, from - way);
            return slide.Time;

            void Slide(LuBoardView moved, Vector3 destination)
            {
                moved.MasterSlider.SlideSpeed = way.Length() / slide.Time;
                moved.MasterSlider.EaseIn = slide.EaseIn;
                moved.MasterSlider.EaseOut = slide.EaseOut;
                moved.MasterSlider.SlideTo(destination.X, destination.Y);
            }
        }

        /// <summary>Moves the board back to its place, even if the show was interrupted.</summary>
        public void End()
        {
            foreach (var picture in _pictures)
                picture.DiscardPicture();
            view.SetVisible(true);
            view.MasterSlider.StopSliding();
            view.Transform.Position = _home;
        }

        /// <summary>From one board to the next. Rows count downwards.</summary>
        private Vector3 GetWay(ZoPointInt2d boards)
        {
            var size = view.GetAlignerForPoint(new ZoPointInt2d(view.Dimensions.X - 1, view.Dimensions.Y - 1)) - view.GetAlignerForPoint(ZoPointInt2d.Zero);
            float width = MathF.Abs(size.X) + 1f + _distanceBetweenBoards, height = MathF.Abs(size.Y) + 1f + _distanceBetweenBoards;

            // A wide window would show the next board before it comes, and the old one when it is removed.
            if (Host.Screen.MainCamera is { } camera)
                width = MathF.Max(width, (width + camera.ToWorld(new Vector2(Host.Screen.Width, 0f)).X - camera.ToWorld(Vector2.Zero).X) / 2f);
            return new Vector3(width * boards.X, -height * boards.Y, 0f);
        }
    }
}
