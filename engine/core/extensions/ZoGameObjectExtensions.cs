using Zorlane.Host;

namespace Zorlane.Engine.Core;

public static class ZoGameObjectExtensions
{
    /// <summary>"[Scene]->Root->Child (17)". Objects of a template have "Prefab" in place of a scene.</summary>
    public static string GetDeepName(this SceneObject? gameObj, bool includeInstanceId = false)
    {
        if (gameObj.EqualsNull())
            return "null";

        string path = gameObj.Name;
        for (var parent = gameObj.Transform.Parent; parent is not null; parent = parent.Parent)
            path = parent.Object.Name + "->" + path;
        string name = "[" + GetPlace(gameObj) + "]->" + path;
        return includeInstanceId ? $"{name} ({gameObj.Id})" : name;
    }

    /// <summary>Like the deep name without an id, but nameless objects at the end of the path leave no arrow.</summary>
    public static string GetHierarchyPath(this SceneObject? gameObj)
    {
        if (gameObj.EqualsNull())
            return "null";

        string path = "";
        for (var it = gameObj.Transform; it is not null; it = it.Parent)
            path = path.Length == 0 ? it.Object.Name : it.Object.Name + "->" + path;
        return "[" + GetPlace(gameObj) + "]->" + path;
    }

    /// <summary>Whether the object belongs to a template and not to a loaded scene.</summary>
    public static bool IsInsidePrefabAsset(this SceneObject? gameObject) =>
        !gameObject.EqualsNull() && string.IsNullOrEmpty(gameObject.Scene?.Name);

    private static string GetPlace(SceneObject gameObj) => gameObj.IsInsidePrefabAsset() ? "Prefab" : gameObj.Scene!.Name;
}
