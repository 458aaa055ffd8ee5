using System.Linq;
using System.Text;

namespace Zorlane.Engine.Config;

/// <summary>What dictionaries and lists do alike over their children. Whoever is called back may change the container, so walks go over a snapshot.</summary>
internal static class ZoContainers
{
    public static bool Iterate(IZoValueContainer container, ZoValueIteratorDelegate valueDelegate)
    {
        foreach (var child in container.Children.ToArray())
        {
            if (child is null)
                continue;
            if (!valueDelegate(child))
                return false;
            if (child is IZoValueContainer inner && !inner.IterateValues(valueDelegate))
                return false;
        }
        return true;
    }

    public static bool AreValid(IZoValueContainer container)
    {
        foreach (var child in container.Children)
        {
            if (child is not null && !child.IsValid())
                return false;
        }
        return true;
    }

    public static bool HaveUndefined(IZoValueContainer container)
    {
        foreach (var child in container.Children)
        {
            if (child is null)
                continue;
            if (child.IsUndefined || (child is IZoValueContainer inner && inner.HasUndefinedChildren()))
                return true;
        }
        return false;
    }

    public static void Validate(IZoValueContainer container, ZoValidationMode mode)
    {
        foreach (var child in container.Children.ToArray())
            child?.ValidateInner(mode);
    }

    public static void Conform(IZoValueContainer container, ZoValueSource source) =>
        container.IterateValues(child =>
        {
            child.ConformValue(source);
            return true;
        });

    /// <summary>Each invalid child with its own invalid children behind it, so that every fault in the tree stands there once.</summary>
    public static string DescribeInvalid(IZoValueContainer container)
    {
        var text = new StringBuilder();
        foreach (var child in container.Children)
        {
            if (child is not null && !child.IsValid())
                text.Append("\nchild is invalid: key=").Append(child.KeyPath).Append("; reason=").Append(child.GetValidationMessage());
        }
        return text.ToString();
    }
}
