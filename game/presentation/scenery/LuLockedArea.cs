using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Darkens a part of the scenery according to how far it is locked.</summary>
public sealed class LuLockedArea : Component
{
    /// <summary>From 0, open, to 1, fully locked.</summary>
    [FromTemplate] public float LockedAmount;

    [FromTemplate] public Drawable?[] LockedMeshes = [];
    [FromTemplate] public Drawable?[] GroundOverlays = [];

    /// <summary>Only the red part is used, so the meshes turn grey.</summary>
    [FromTemplate] public Color LockedMeshesTintColor = new(0.15f, 0.15f, 0.15f);

    [FromTemplate] public Color GroundOverlayColor = new(0f, 0f, 0f, 0.75f);

    private float _lastAmount;

    protected override void OnSwitchedOn() => Apply();

    protected override void OnLateUpdate()
    {
        if (LockedAmount != _lastAmount)
            Apply();
    }

    private void Apply()
    {
        _lastAmount = LockedAmount = Math.Clamp(LockedAmount, 0f, 1f);
        float grey = 1f - (1f - LockedMeshesTintColor.R) * LockedAmount;
        Tint(LockedMeshes, new Color(grey, grey, grey, LockedMeshesTintColor.A));
        Tint(GroundOverlays, GroundOverlayColor with { A = GroundOverlayColor.A * LockedAmount });
    }

    private static void Tint(Drawable?[] drawables, Color color)
    {
        foreach (var drawable in drawables)
        {
            if (drawable.IsAlive() && drawable.Materials is [{ } material, ..])
                material.Color = color;
        }
    }
}
