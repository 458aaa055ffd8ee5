/*
 * Concrete form of ZoColliderButton, whose pointer handling it inherits unchanged.
 */
namespace Zorlane.Engine.Media;

public class Zo3DColliderButton : ZoColliderButton;
