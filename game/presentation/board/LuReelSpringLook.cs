using System.Numerics;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Stretches a spring's picture from its foot, the position of this object, to the gem on top.</summary>
public sealed class LuReelSpringLook : ZoEngineBehaviour
{
    [FromTemplate] private Transform _head = null!;

    /// <summary>The distance between head and foot at which the picture has its original size.</summary>
    [FromTemplate] private float _length = 1f;

    protected override void DoValidate() => ZoAssert.AssertPositive(_length, context: this);

    protected override void OnLateUpdate() => Transform.LocalScale = new Vector3(1f, (_head.Position.Y - Transform.Position.Y) / _length, 1f);
}
