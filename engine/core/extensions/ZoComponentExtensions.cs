/*
 * Builds readable names for components by delegating to the methods for their scene object, and
 * answers "null" or false for a missing component.
 */
using Zorlane.Host;

namespace Zorlane.Engine.Core;

public static class ZoComponentExtensions
{
    /// <summary>"[Scene]->Root->Child->Panel (17)", with the id of the component's object.</summary>
    public static string GetDeepName(this Component? behaviour, bool includeTypePath = false, bool includeInstanceId = false)
    {
        // EqualsNull also catches destroyed components, so their Object is never read here. The
        // result is the text "null", not a null reference.
        if (behaviour.EqualsNull())
            return "null";

        var type = behaviour.GetType();
        string name = behaviour.Object.GetDeepName() + "->" + (includeTypePath ? type.FullName : type.Name);
        return includeInstanceId ? $"{name} ({behaviour.Object.Id})" : name;
    }

    public static string GetHierarchyPath(this Component? behaviour) => behaviour.EqualsNull() ? "null" : behaviour.Object.GetDeepName();

    public static bool IsInsidePrefabAsset(this Component? component) => !component.EqualsNull() && component.Object.IsInsidePrefabAsset();
}
