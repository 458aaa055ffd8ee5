/*
 * Brings a stored server answer into the player's profile. TryPromotePlayerData checks that there
 * is a valid player and a stored answer, PromotePlayerDataInternal reads it and chooses a path by
 * its error, and Promote decodes the contained profile under a merge rule. Acknowledge then takes
 * over the server's ids and deletes the cached request. Other methods here throttle requests,
 * switch from a guest to a logged-in player and move an old profile file. Saving, reloading and
 * resetting go through CurrentPlayer, so the profile passed in has to be that player's.
 */
using System.Globalization;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;
using Zorlane.Engine.Storage;

namespace Lumbrel.Backend;

public sealed partial class LuPlayerManager
{
    private const string Sync = "Player Data Sync: ";

    /// <summary>
    /// Sends nothing yet. An implementation has to store the answer where <see cref="TryPromotePlayerData"/> looks for it.
    /// </summary>
    public static void SendSyncRequest(string requestDataJson, ZoHostFilePath responseCachePath, bool resending)
    {
    }

    /// <inheritdoc cref="SendSyncRequest(string, ZoHostFilePath, bool)"/>
    public static void SendSyncRequest(LuGsSyncRequestData requestData, ZoHostFilePath responseCachePath, bool resending)
    {
    }

    /// <summary>Whether the next request must wait.</summary>
    public static bool ThrottleSyncRequest()
    {
        var now = Calendar.GetUtcNow().UtcDateTime;
        // An undefined time becomes DateTime.MinValue, which makes the time passed so long that no
        // wait remains.
        var last = Data.TimeOfLastSyncRequest.IsNullOrUndefined ? DateTime.MinValue : Data.TimeOfLastSyncRequest.Value.ToUniversalTime();
        // A time in the future, for example after the clock was set back, would block requests
        // until the clock caught up. Moving it to now limits the wait to one interval.
        if (last > now)
        {
            ZoDebug.WarnProd("Invalid last sync time");
            Data.TimeOfLastSyncRequest.Value = last = now;
        }
        // With the default interval of 1 minute, a request sent 20 seconds ago leaves 40 seconds
        // and the next must wait. After exactly 60 seconds zero remains and it may go.
        var remaining = LuServerSettingsConfig.Current.TimeBetweenSyncRequests.Value - (now - last);
        if (remaining <= TimeSpan.Zero)
            return false;
        ZoDebug.LogProd(Sync + "Not scheduling because of throttling.  Time remaining=" + remaining);
        return true;
    }

    /// <summary>Applies an answer of the server to a profile. An unreadable answer changes nothing.</summary>
    public static bool Promote(LuPlayerData playerData, ZoMergeRule mergeRule, LuGsSyncResponseData response)
    {
        string text = response.GetUnescapedPlayerData();
        // An answer without a profile still counts as an answer: the ids are taken over and the
        // request is closed. The result is false because no values were changed.
        if (text.Length == 0)
        {
            ZoDebug.LogProd(Sync + string.Create(CultureInfo.InvariantCulture, $"Promote response data, no data changes.  playerDataId={response.playerDataId}; resetId={response.resetId.Value}"));
            Acknowledge(playerData, response);
            return false;
        }
        // Checked before anything is touched. Returning ahead of Acknowledge leaves the request
        // open, so the next one sends all values again.
        if (!IsReadable(text))
        {
            LogError(Sync + "The server's profile can't be read");
            return false;
        }

        ZoDebug.LogProd(Sync + $"Promote response data and apply changes.  playerDataId={response.playerDataId}; mergeRule={mergeRule}\ndata={text}");
        // The rule belongs to the profile object and outlives this call. Without restoring it,
        // even after an exception, a later decoding would run under the rule of this answer.
        var ruleBefore = playerData.MergeRule;
        playerData.MergeRule = mergeRule;
        try
        {
            playerData.DecodeJson(text, ZoValueSource.Downloaded);
        }
        finally
        {
            playerData.MergeRule = ruleBefore;
        }
        // Comes after decoding, so that an exception there leaves the request open, and before the
        // save, so that the new ids are written together with the new values.
        Acknowledge(playerData, response);
        if (playerData.IsValid())
        {
            CurrentPlayer.SaveIfDirty();
            return true;
        }
        // The merged values failed validation, so they are not saved here; reloading the player's
        // data takes their place in memory.
        CurrentPlayer.ReloadData();
        return false;
    }

    public bool TryPromotePlayerData(bool skipUnsafePromotion)
    {
        if (!ZoPlayerManager.Instance.IsPlayerValid)
        {
            ZoDebug.LogProd(Sync + "Skipping promote player data because player is not valid.");
            return false;
        }
        // Data is the current player's profile, so an answer stored for another player is left
        // alone.
        if (Data.HasStagedSyncResponse())
            return PromotePlayerDataInternal(Data, skipUnsafePromotion);
        ZoDebug.LogProd(Sync + "Skipping promote player data because there is no server data for playerId={0}.", CurrentPlayer.PlayerId);
        return false;
    }

    /// <summary>
    /// Applies the stored answer. If another device was faster or the account was reset, this can be postponed to a better
    /// moment.
    /// </summary>
    public bool PromotePlayerDataInternal(LuPlayerData playerData, bool skipUnsafePromotion)
    {
        bool isPromoted = false;
        // An unreadable answer gives null, skips this block and is deleted below, so it isn't
        // tried again on the next call.
        if (TryReadStaged(playerData) is { } response)
        {
            string? error = response.IsError ? response.ErrorString : null;
            bool isUnsafe = error is LuGsSyncResponseData.ServerErrorAnotherDeviceUpdatedFirst or LuGsSyncResponseData.ServerErrorAccountWasReset;
            // This return leaves the stored answer in place. A later call with skipUnsafePromotion
            // set to false can then apply it.
            if (isUnsafe && skipUnsafePromotion)
            {
                ZoDebug.LogProd(Sync + "Skipping unsafe promotion. Will try again later. Error={0}.", error);
                return false;
            }
            if (isUnsafe)
                ZoDebug.LogProd(Sync + "Response was error condition: " + error);
            // An error that isn't one of the two known ones applies nothing and yields false. The
            // two known ones still carry a usable answer, which is why they lead to Promote and
            // not to Refuse.
            isPromoted = error switch
            {
                null => Promote(playerData, SyncActionToMergeRule(response, ZoMergeRule.MergeChildren), response),
                LuGsSyncResponseData.ServerErrorAnotherDeviceUpdatedFirst => PromoteOverOtherDevice(playerData, response),
                LuGsSyncResponseData.ServerErrorAccountWasReset => PromoteAfterReset(response),
                _ => Refuse(error),
            };
        }
        // Reached after success and refusal alike, so each answer gets one attempt. If Promote
        // throws, the file stays.
        playerData.DeleteStagedSyncResponse(verbose: true);
        return isPromoted;
    }

    /// <summary>
    /// A missing action, none and an unknown one all give defaultResult. The callers in this class
    /// pass MergeChildren, so for them only replace changes the outcome.
    /// </summary>
    public ZoMergeRule SyncActionToMergeRule(LuGsSyncResponseData responseData, ZoMergeRule defaultResult)
    {
        if (responseData.action.IsNullOrUndefined)
            return defaultResult;
        switch (responseData.action.Value)
        {
            case ZoSyncAction.replace:
                return ZoMergeRule.Replace;
            case ZoSyncAction.merge:
                return ZoMergeRule.MergeChildren;
            case ZoSyncAction.none:
                return defaultResult;
            default:
                LogError($"Invalid ZoSyncAction={responseData.action.Value}; Using default value.");
                return defaultResult;
        }
    }

    public void SwitchPlayers()
    {
        // The order matters: the save concerns the player as they were, the check may then reset a
        // guest, and the install date has to go to the profile that is left after that.
        SaveCurrentPlayer();
        CheckForAuthenticationPromotion();
        SetupForUser();
    }

    /// <summary>Switches from a guest to an authenticated player. The guest's profile is deleted.</summary>
    public bool CheckForAuthenticationPromotion()
    {
        if (!ZoPlayerManager.Instance.IsPlayerValid || CurrentPlayer.Authenticated)
            return false;
        CurrentPlayer.ResetPlayerLocally();
        return true;
    }

    public void SetupForUser() => Data.SetInstallDate();

    /// <summary>Moves the profile of the first builds, which had no players, to the player who is now logged in.</summary>
    public bool CheckFor060To070Upgrade(string? playerId)
    {
        // Start must have run before. Until then the field is null, which looks the same as a
        // device on which no player was ever recorded. The id is checked because it becomes a file
        // name below.
        if (_lastPlayerIdOnStartup is not null || playerId == ZoPlayer.DefaultPlayerId || !ZoConfigUtils.IsFileName(playerId))
            return false;
        var old = new ZoHostFilePath(ZoHostFolderTypes.PersistentDataPath, ZoPlayerData.PlayerDataFolderName, ZoPlayer.DefaultPlayerId, ZoJsonFile.FileExtension);
        var own = old.CopyWithFileName(playerId!);
        // A profile that the player already has is never overwritten. After a move the old file is
        // gone, so a second call ends here.
        if (!ZoFileUtils.FileExists(old) || ZoFileUtils.FileExists(own))
            return false;
        ZoDebug.LogProd("Detected upgrade from 0.6.0.16XX build...");
        ZoDebug.LogProd("Promoting user data from local to " + playerId);
        ZoFileUtils.MoveFile(old, own);
        return true;
    }

    public bool CheckForLocalDataFilenameBug() => false;

    /// <summary>Creates the task for a logout without starting it.</summary>
    public LuBgTaskLogout Logout(Action<LuBgTaskLogout>? onLogout) => new() { OnCompletion = task => onLogout?.Invoke((LuBgTaskLogout)task) };

    private static void Acknowledge(LuPlayerData playerData, LuGsSyncResponseData response)
    {
        playerData.HandleSyncResponse(response.playerDataId.Value, response.resetId.Value);
        playerData.DeleteCachedSyncRequest(verbose: true);
    }

    /// <summary>Coins and items spent on this device since the last upload are subtracted once more.</summary>
    private bool PromoteOverOtherDevice(LuPlayerData playerData, LuGsSyncResponseData response)
    {
        // The flag is static and affects every counter that is decoded while it is set. The
        // finally block confines it to this answer, even if decoding throws.
        ZoItemCounter.ReapplyLastAppliedOffsetDuringDecode = true;
        try
        {
            return Promote(playerData, SyncActionToMergeRule(response, ZoMergeRule.MergeChildren), response);
        }
        finally
        {
            ZoItemCounter.ReapplyLastAppliedOffsetDuringDecode = false;
        }
    }

    /// <summary>The profile on this device is only deleted if its replacement can be read.</summary>
    private static bool PromoteAfterReset(LuGsSyncResponseData response)
    {
        string text = response.GetUnescapedPlayerData();
        // An empty text passes on purpose: after a reset the server may have no profile, and the
        // player then goes on with a fresh one while Promote takes over the ids.
        if (text.Length > 0 && !IsReadable(text))
            return Refuse("The server's profile can't be read");
        CurrentPlayer.ResetPlayerLocally();
        // Data is read again after the reset instead of using a reference from before it. Replace
        // is fixed here, whatever action the answer names, because nothing from before the reset
        // should be merged in.
        return Promote(Data, ZoMergeRule.Replace, response);
    }

    /// <summary>
    /// Returns false so that callers can log and give their result in one expression.
    /// </summary>
    private static bool Refuse(string error)
    {
        ZoDebug.LogError(Sync + "Unexpected server error while promoting cached server data. Error=" + error);
        return false;
    }

    private static LuGsSyncResponseData? TryReadStaged(LuPlayerData playerData)
    {
        // Declared outside the try block so that the error message can show what was loaded. It is
        // still empty if loading itself failed.
        string text = "";
        try
        {
            ZoDebug.LogProd(Sync + "Loading cached response from path={0}.", playerData.SyncResponseStagingPath);
            text = ZoFileUtils.LoadTextFile(playerData.SyncResponseStagingPath);
            var response = new LuGsSyncResponseData(error: null);
            response.DecodeText(text);
            // Throwing here sends an incomplete answer down the same path as a missing file or
            // broken text: it is logged and becomes null.
            return response.IsDataValid ? response : throw new InvalidDataException(response.DecodeException?.Message ?? "It lacks what it needs, or holds something else.");
        }
        catch (Exception failure)
        {
            ZoDebug.LogError(Sync + "Error decoding cached response during promotion.  Error=" + failure.Message + "\nData=" + text);
            return null;
        }
    }

    /// <summary>
    /// Decodes into a separate value, so no profile is changed by the test. Only a JSON object
    /// passes; a list or a bare number is refused although it is valid JSON.
    /// </summary>
    private static bool IsReadable(string profile) => ZoValue.DecodeJson(profile, keyPath: "", out _) is ZoJsonObject;
}
