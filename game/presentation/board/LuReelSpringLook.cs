using System.Numerics;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Stretches a spring's picture from its foot, where its own object stands, to what lies on it.</summary>
public sealed class LuReelSpringLook : ZoEngineBehaviour
{
    [FromTemplate] private Transform _head = null!;

    /// <summary>How far the head is above the foot when the picture has its own size.</summary>
    [FromTemplate] private float _length = 1f;

    protected override void DoValidate() => ZoAssert.AssertPositive(_length, context: this);

    protected override void OnLateUpdate() => Transform.LocalScale = new Vector3(1f, (_head.Position.Y - Transform.Position.Y) / _length, 1f);
}
