/*
 * Keeps the record of where this profile stands with the server. CreateCachedSyncRequest encodes
 * the values, writes the request to its file and hands its id to SaveWithRequest, which stores it
 * in SyncPlayerDataId as the open request. HandleSyncResponse closes that request and keeps the
 * two ids that the next one carries, PrevPlayerDataId and ResetId. ForceResyncAllData is set when
 * a step fails, so that the next request sends everything.
 */
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;
using Zorlane.Engine.Storage;

namespace Lumbrel.Backend;

public sealed partial class LuPlayerData
{
    private const int NeverSynced = -1;

    /// <summary>
    /// Both parts must hold. An answer without a data id clears PrevPlayerDataId, so the profile
    /// then counts as unsynced and the next request is a full one.
    /// </summary>
    public bool HasSyncedWithServer() => ResetId.Value != NeverSynced && !PrevPlayerDataId.IsNullOrUndefined;

    /// <summary>Creates the request that updates the server and keeps it in a file until the answer has arrived.</summary>
    public LuGsSyncRequestData CreateCachedSyncRequest(bool changesOnly)
    {
        if (HasSyncedWithServer())
        {
            ZoDebug.LogProd("Player Data Sync: Create sync request with changesOnly=" + changesOnly);
        }
        else
        {
            ZoDebug.LogProd("Player Data Sync: Create first sync request and send full changes.");
            changesOnly = false;
        }

        // Encoding for an upload forgets which values have changed. If the last request failed or has no answer yet, it may never
        // arrive, so this one takes its place and sends all values again.
        bool isLastOneOpen = ForceResyncAllData.Value || !SyncPlayerDataId.IsNullOrUndefined;
        string requestId = Guid.NewGuid().ToString();
        LuGsSyncRequestData request;
        try
        {
            string profile = Encode(changesOnly && !isLastOneOpen ? ZoValueSource.RequiresUpload : ZoValueSource.ForceUploadAll).ToText();
            // The action follows changesOnly alone: with changesOnly true and an earlier request
            // still open, all values are sent, yet as a merge.
            request = new(requestId, profile, changesOnly ? ZoSyncAction.merge : ZoSyncAction.replace, PrevPlayerDataId.Value, ResetId.Value);
            string text = request.Encode(ZoValueSource.Any).ToText();
            ZoDebug.LogProd("Player Data Sync: Created new sync request and cached to path=" + SyncRequestCachePath + "\nData=" + text);
            ZoFileUtils.EnsureFolderPathExistsForFile(SyncRequestCachePath);
            ZoFileUtils.WriteTextFile(SyncRequestCachePath, text);
        }
        catch (Exception failure)
        {
            ZoDebug.LogError("Could not generate or cache a sync request.  Error=" + failure.Message);
            ForceResyncAllData.Value = true;
            throw;
        }
        // Runs only once the request file is written, so a failed write leaves the id of the
        // earlier request in place.
        SaveWithRequest(requestId);
        return request;
    }

    public void HandleSyncResponse(string? prevPlayerDataId, int resetId)
    {
        Forget(SyncPlayerDataId);
        if (prevPlayerDataId is null)
            Forget(PrevPlayerDataId);
        else
            PrevPlayerDataId.Value = prevPlayerDataId;
        ResetId.Value = resetId;
    }

    /// <summary>Keeps this profile, which the player chose among those of several devices.</summary>
    public void ResolveAdkConflict(string selectedAdk, LuPlayerData originalPlayer)
    {
        Adk.Value = selectedAdk;
        ResetId.Value = originalPlayer.ResetId.Value;
        // A new id counts as an open request, and without PrevPlayerDataId the profile counts as
        // unsynced, so the next request replaces the server's data with all values.
        SyncPlayerDataId.Value = Guid.NewGuid().ToString();
        Forget(PrevPlayerDataId);
    }

    public void EditorOnly_ResetToUnsyncedUser()
    {
        Forget(SyncPlayerDataId);
        Forget(PrevPlayerDataId);
        Forget(TimeOfLastSyncRequest);
        ResetToDefault(ResetId);
    }

    private void SaveWithRequest(string requestId)
    {
        string? before = SyncPlayerDataId.Value;
        try
        {
            ZoDebug.LogProd("Player Data Sync: Saving local player data");
            SyncPlayerDataId.Value = requestId;
            // Cleared in the same save that stores the id. From here the open id itself makes a
            // further request send all values.
            ForceResyncAllData.Value = false;
            SaveIfDirty();
        }
        catch (Exception failure)
        {
            ZoDebug.LogError("Player Data Sync: Could not save player data during sync request generation.  Error=" + failure.Message);
            if (before is null)
                Forget(SyncPlayerDataId);
            else
                SyncPlayerDataId.Value = before;
            ForceResyncAllData.Value = true;
            throw;
        }
    }

    private static void Forget(ZoValue value) => value.SetAsUndefined(ZoValueSource.UnsavedChanges);
}
