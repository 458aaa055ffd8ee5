using Zorlane.Host;

namespace Lumbrel.Presentation;

internal static class LuTransformExtensions
{
    /// <summary>Empties it, the last child first; what is added next never shows beside the old.</summary>
    public static void DestroyChildren(this Transform parent)
    {
        for (int i = parent.Children.Count - 1; i >= 0; i--)
        {
            var child = parent.Children[i].Object;
            child.Active = false;
            child.Destroy();
        }
    }
}
