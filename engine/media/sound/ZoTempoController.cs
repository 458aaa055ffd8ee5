/*
 * Holds one number that a template can supply, otherwise zero.
 */
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Contains a tempo.</summary>
public sealed class ZoTempoController : Component
{
    [FromTemplate] private float _tempo = 0f;
}
