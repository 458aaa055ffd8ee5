using Zorlane.Host;

namespace Lumbrel.Presentation;

internal static class LuTransformExtensions
{
    /// <summary>Removes all children, starting with the last. New children never appear together with the old ones.</summary>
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
