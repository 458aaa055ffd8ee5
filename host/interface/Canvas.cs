using System.Numerics;

namespace Zorlane.Host;

/// <summary>The root of an interface. Its <see cref="Rectangle"/> always fills its camera's view.</summary>
public sealed class Canvas : Group
{
    /// <summary>The camera, or null for the main camera in its initial position, so that the interface doesn't shake with it.</summary>
    [FromTemplate] public Camera? Camera { get; set; }

    /// <summary>
    /// Whether its positions are those of the world, even when the main camera zooms in. Otherwise the canvas always has the
    /// normal view.
    /// </summary>
    [FromTemplate] public bool InWorld { get; set; }

    internal View View => Camera.IsAlive() ? Camera.View : Host.Screen.MainViewAtRest(comesNear: InWorld);

    internal override void Join()
    {
        Host.Layout.Canvases.Add(this);
        Fit();
    }

    internal override void Leave() => Host.Layout.Canvases.Remove(this);

    internal void Fit()
    {
        if (Transform is not Rectangle rectangle)
            return;
        var view = View;
        rectangle.Size = view.Size;
        rectangle.Position = new Vector3(view.Centre, rectangle.Position.Z);
        rectangle.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, view.Angle);
    }
}
