/*
 * Inherits the empty callbacks of ZoPlayableBehaviour unchanged, so playing it has no effect.
 */
namespace Zorlane.Engine.Media;

public sealed class ZoNoopBehaviour : ZoPlayableBehaviour;
