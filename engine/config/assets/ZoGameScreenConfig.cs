/*
 * Holds the ordered scene references of a screen and answers the screen interface from them,
 * leaving searches and list building to ZoGameScreen. Validation refuses a screen that lists the
 * same scene twice. It compares GUIDs, so it needs no loaded scene.
 */
using System.Linq;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;

namespace Zorlane.Engine.Config;

/// <summary>The scenes that together make one screen, in the order in which they are loaded.</summary>
public sealed class ZoGameScreenConfig : ZoClientConfigFile, IZoGameScreen
{
    public readonly ZoList<ZoSceneAsset> Scenes = new(ZoValidityChecks.NotEmpty);
    public readonly ZoReadOnlyBool SetFirstSceneActive = new(true);

    public ZoGameScreenConfig() : this("Game Screen", ClientConfigFolderName)
    {
    }

    public ZoGameScreenConfig(string fileName, string folder) : base(fileName, folder)
    {
    }

    public ZoGameScreenConfig(string fileName, ZoValidityChecks checks, string folder) : base(fileName, checks, folder)
    {
    }

    public int SceneCount => Scenes.Count;
    public bool SetFirstSceneAsActive => SetFirstSceneActive;

    public ZoScene GetScene(int index) => Scenes[index].Value!;
    public T FindSceneViewInScreen<T>() where T : ZoSceneView => ZoGameScreen.FindSceneView<T>(this);
    public List<ZoScene> ToList(List<ZoScene>? store) => ZoGameScreen.ToList(this, store);

    /// <summary>
    /// A duplicate is reported before the checks of the base class, which run only if there is
    /// none.
    /// </summary>
    public override string? DoCustomValidation() => FindDuplicate() is { } guid
        ? "Scenes must only be added once in the list. Found duplicates of \"" + DescribePath(guid) + "\""
        : base.DoCustomValidation();

    /// <summary>The first scene that is listed twice.</summary>
    private string? FindDuplicate() =>
        Scenes.Where(scene => !scene.IsNullReference()).GroupBy(scene => scene.Guid).FirstOrDefault(same => same.Count() > 1)?.Key;

    private static string DescribePath(string guid)
    {
        // Runs while an error message is being built, so a GUID without a path gives a placeholder
        // instead of a second error.
        var path = ZoAssetDatabase.GuidToAssetPath(guid, allowNone: true, out string? error);
        return error is null ? path.GetPath() : "[unknown]";
    }
}
