using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Creates footprints where a character walks. The character's clips call it by name.</summary>
public sealed class footprintSpawner : Component
{
    private const float SecondsToLast = 10f;
    private const string FadeState = "a_footStepFadeOut";

    [FromTemplate] public SceneObject? leftFootprint, rightFootprint;
    [FromTemplate] public Transform? leftFootLocation, rightFootLocation;
    [FromTemplate] public Animator? fadeAnimationLeft, fadeAnimationRight;
    [FromTemplate] public SceneObject? leftEffect, rightEffect;
    [FromTemplate] public bool SpawnFootprint = true;

    public void leftFootStep() => Step(leftFootprint, leftEffect, leftFootLocation, fadeAnimationLeft);

    public void rightFootStep() => Step(rightFootprint, rightEffect, rightFootLocation, fadeAnimationRight);

    private void Step(SceneObject? footprint, SceneObject? effect, Transform? place, Animator? fade)
    {
        if (!SpawnFootprint)
            return;
        Leave(footprint, place);
        Leave(effect, place);
        fade?.Play(NameHash.Of(FadeState));
    }

    private void Leave(SceneObject? template, Transform? place)
    {
        if (template is null || !place.IsAlive())
            return;
        var copy = Host.Scenes.Copy(template);
        copy.Transform.Position = place.Position;
        copy.Transform.Rotation = place.Rotation;
        copy.Destroy(after: SecondsToLast);
    }
}
