/*
 * Makes the abstract ZoColliderButton usable as a component, without adding behaviour.
 */
namespace Zorlane.Engine.Media;

public class Zo2DColliderButton : ZoColliderButton;
