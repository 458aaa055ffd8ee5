using System.Numerics;

namespace Zorlane.Host;

/// <summary>The root of an interface. Its <see cref="Rectangle"/> always fills the camera's view.</summary>
public sealed class Canvas : Group
{
    /// <summary>
    /// The camera that shows the interface. Null means the main camera at its resting place, so that the interface doesn't shake
    /// with it.
    /// </summary>
    [FromTemplate] public Camera? Camera { get; set; }

    /// <summary>If true, positions match those of the world also when the main camera moves nearer. If false, the view never changes.</summary>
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
