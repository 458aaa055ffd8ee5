using System.Numerics;
using Lumbrel.Data;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>
/// Points from a talk bubble to its target: a tail sits on the bubble's nearest edge, and a hand taps the target if the lesson has
/// no button to go on. Both follow when the window is resized.
/// </summary>
public sealed class LuBubblePointer : ZoEngineBehaviour
{
    private const float LeastFromCorner = 0.6f;
    private const float SecondsToFadeIn = 0.15f;

    /// <summary>The space that the hand needs below the tapped point.</summary>
    private const float HandsHeight = 0.95f;

    [FromTemplate] private LuTutorialBubble _bubble = null!;

    /// <summary>A child of the sliding card, in its middle; its picture points down.</summary>
    [FromTemplate] private Transform _tail = null!;

    [FromTemplate] private Group _hand = null!;

    /// <summary>A child of the hand, at the tip of its finger.</summary>
    [FromTemplate] private Transform _tip = null!;

    private LuConfigTalkBubble? _lesson;
    private Vector2 _alignedIn;

    /// <param name="lesson">Null while the bubble slides out: the hand is hidden.</param>
    public void Follow(LuConfigTalkBubble? lesson)
    {
        _lesson = lesson;
        _alignedIn = Vector2.Zero;
        _hand.Alpha = 0f;
    }

    protected override void OnLateUpdate()
    {
        if (_lesson is null)
            return;
        var target = _bubble.FindTarget(_lesson);
        if (Transform.Root is Rectangle canvas && canvas.Size != _alignedIn)
        {
            _alignedIn = canvas.Size;
            Align(_lesson, target);
        }
        bool isAboutAPlace = _lesson.AlignmentTarget != TalkBubbleTarget.Center;
        _tail.Object.Active = isAboutAPlace && TurnTail(target);
        if (isAboutAPlace && !_lesson.ShowContinueButton)
            _hand.Alpha = MathF.Min(_hand.Alpha + Host.Clock.Delta / SecondsToFadeIn, 1f);
        _hand.Transform.Position = target with { Y = MathF.Max(target.Y, FindCorners(_bubble.ScreenRect).Low.Y + HandsHeight) };
        _tip.LocalPosition = _bubble.FindTap(_lesson) - target;
    }

    /// <summary>A bubble beside the board needs no distance from its square, because it can't cover it.</summary>
    private void Align(LuConfigTalkBubble lesson, Vector3 target)
    {
        var (low, high) = FindCorners(_bubble.BubbleRect);
        if (target.X > low.X && target.X < high.X)
            _bubble.AlignTo(lesson);
        else
            _bubble.AlignTo(target, LuTutorialBubble.AlignmentOrigin.Center);
    }

    private bool TurnTail(Vector3 target)
    {
        var (low, high) = FindCorners(_bubble.BubbleRect);
        var middle = (low + high) / 2f;
        var nearest = Vector3.Clamp(target, low + LeastFromCorner * Vector3.One, high - LeastFromCorner * Vector3.One);
        if (target.X < low.X || target.X > high.X)
            Put(new Vector3(target.X < low.X ? low.X : high.X, nearest.Y, 0f), target.X < low.X ? -90f : 90f);
        else if (target.Y < low.Y || target.Y > high.Y)
            Put(new Vector3(nearest.X, target.Y < low.Y ? low.Y : high.Y, 0f), target.Y < low.Y ? 0f : 180f);
        else
            return false;
        return true;

        void Put(Vector3 edge, float angle)
        {
            _tail.LocalPosition = edge - middle;
            _tail.LocalAngles = angle * Vector3.UnitZ;
        }
    }

    private static (Vector3 Low, Vector3 High) FindCorners(Rectangle rectangle)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rectangle.GetCorners(corners);
        return (corners[0], corners[2]);
    }
}
