/*
 * Gathers the scene of each dialog in one client configuration file, which LuGameConfig refers to
 * and hands out through its Dialogs property.
 */
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>The scenes of the dialogs.</summary>
public sealed class LuDialogScenes : ZoClientConfigFile
{
    public readonly ZoSceneAsset OptionsDialog = new();
    public readonly ZoSceneAsset LevelSelectDialog = new();
    public readonly ZoSceneAsset ConfirmDialog = new();
    public readonly ZoSceneAsset WaitDialog = new();
    public readonly ZoSceneAsset ErrorDialog = new();
    public readonly ZoSceneAsset StartDialog = new();
    public readonly ZoSceneAsset TutorialDialog = new();
    public readonly ZoSceneAsset TutorialReferenceDialog = new();
    public readonly ZoSceneAsset PauseDialog = new();

    /// <summary>
    /// The constructors form a chain: this one supplies the key and the folder, the next adds the
    /// default checks, and the last passes everything to the base class.
    /// </summary>
    public LuDialogScenes() : this("DialogScenes", ClientConfigFolderName)
    {
    }

    public LuDialogScenes(string key, string folderName) : this(key, ZoValidityChecks.Default, folderName)
    {
    }

    public LuDialogScenes(string key, ZoValidityChecks checks, string folderName) : base(key, checks, folderName)
    {
    }
}
