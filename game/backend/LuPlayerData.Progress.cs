/*
 * Holds the rules for the player's progress on top of the profile's values. Scores are checked
 * against the best of all time and of the local day, and LoadSavedCopyLate compares them again
 * when a saved copy is loaded. The daily bonus is offered under three conditions and paid by
 * ClaimDailyBonus through AddGold and AddPowerups. The first interaction and the install date are
 * recorded once, and much of the rest is plain access to single values.
 */
using Lumbrel.Data;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;

namespace Lumbrel.Backend;

/// <summary>The player's progress, scores, daily bonus and small settings.</summary>
public sealed partial class LuPlayerData
{
    private const int PuzzlesBeforeDailyBonus = 4;

    public int GetCurrentLevel() => PuzzlesCompleted + 1;

    public int GetNumLevelsRemaining() => Math.Max(0, LuGameConfig.Instance.MainPathMaxLevel - PuzzlesCompleted);

    /// <summary>Returns whether the score is a new best. Such a score also counts for the day.</summary>
    public bool UpdateAllTimeBestScore(int newScore)
    {
        // An equal score isn't a new best. On this path the day's best isn't touched, so the
        // caller has to pass the score to UpdateDailyBestScore itself.
        if (AllTimeBestScore >= newScore)
            return false;
        AllTimeBestScore.Value = newScore;
        UpdateDailyBestScore(newScore);
        return true;
    }

    /// <summary>The first score of a day is always its best.</summary>
    public bool UpdateDailyBestScore(int newScore)
    {
        // The time is stored in UTC but compared by local date, so the day changes at the player's
        // midnight. After 500 yesterday, 200 today is a best, and 150 after that isn't.
        bool isSameDay = TimeOfDailyBestScore.ValueAsLocalTime.Date == LuPlayerManager.Calendar.GetLocalNow().Date;
        if (isSameDay && DailyBestScore >= newScore)
            return false;
        DailyBestScore.Value = newScore;
        TimeOfDailyBestScore.Value = LuPlayerManager.Calendar.GetUtcNow().UtcDateTime;
        return true;
    }

    protected override void LoadSavedCopyLate()
    {
        // Copies the scores as plain values before the base method loads the saved ones, so that
        // both sides can be compared afterwards.
        int best = AllTimeBestScore, bestOfDay = DailyBestScore;
        var (time, day) = (TimeOfDailyBestScore.Value, TimeOfDailyBestScore.ValueAsLocalTime.Date);
        base.LoadSavedCopyLate();

        AllTimeBestScore.Value = Math.Max(best, AllTimeBestScore);
        var savedDay = TimeOfDailyBestScore.ValueAsLocalTime.Date;
        // The later day wins, and on the same day the higher score. With 300 from today in memory
        // and 900 from yesterday in the saved copy, 300 stays. Score and time are set together, so
        // that the score keeps its own date.
        if (day > savedDay || (day == savedDay && bestOfDay > DailyBestScore))
            (DailyBestScore.Value, TimeOfDailyBestScore.Value) = (bestOfDay, time);
    }

    /// <summary>
    /// The comparison is strict, so the fifth completed puzzle is the first that allows the bonus.
    /// </summary>
    public bool IsDailyBonusAvailable()
        => LuGameConfig.Instance.DailyBonusEnabled && PuzzlesCompleted > PuzzlesBeforeDailyBonus && DailyBonusAvailableFromServer;

    /// <summary>
    /// The last entry counts as the current day: 2 and 3 give 3. The result 0 can mean an empty
    /// list or day 0, the first index of the reward table.
    /// </summary>
    public int GetCurrentBonusDay()
        => UnclaimedBonusDaysFromServer.Count == 0 ? 0 : UnclaimedBonusDaysFromServer.GetInt(UnclaimedBonusDaysFromServer.Count - 1, 0);

    /// <summary>Grants the rewards for all unclaimed days in the reward table.</summary>
    public void ClaimDailyBonus()
    {
        var rewards = LuGameConfig.Instance.DailyBonusRewards;
        for (int i = 0; i < UnclaimedBonusDaysFromServer.Count; i++)
        {
            int day = UnclaimedBonusDaysFromServer.GetInt(i, -1);
            // Days are indexes into the table, from 0. In a table of 7, day 6 is paid and day 7 is
            // skipped, as is an entry that falls back to -1.
            if (day < 0 || day >= rewards.Count)
                continue;
            foreach (var reward in rewards[day])
            {
                if (reward.Type == ConsumableType.Gold)
                    AddGold(reward.Quantity, "daily_bonus", 0, null, null);
                else
                    AddPowerups(reward.Type, reward.Quantity, "daily_bonus", "", isFree: true, null, 0);
            }
        }
        // The reset has to follow the loop, which reads the days from the same list. Skipped days
        // are dropped too.
        ResetToDefault(DailyBonusAvailableFromServer);
        ResetToDefault(UnclaimedBonusDaysFromServer);
    }

    /// <summary>A reset alone doesn't mark the profile as changed.</summary>
    private static void ResetToDefault(ZoValue value)
    {
        value.SetToDefault(ZoValueSource.UnsavedChanges);
        value.MarkAsUnsaved();
    }

    public void IncrementDailyBonusCalendar()
    {
    }

    public void SetOneTimeIAPPurchased(string iapID)
    {
        if (PurchasedOneTimeIAPs.IsCompleted(iapID))
            ZoDebug.LogError("User attempted to purchase a one time IAP that has already been purchased.");
        else
            PurchasedOneTimeIAPs.SetCompleted(iapID);
    }

    public bool IsOneTimeIAPPurchased(string iapID) => PurchasedOneTimeIAPs.IsCompleted(iapID);

    public void SetFirstInteraction(string actionId)
    {
        if (IsFirstInteractionDone)
            return;
        // Set before the report, so that a failing report isn't repeated with the next action.
        IsFirstInteractionDone.Value = true;
        LuAnalytics.Instance.LogFirstInteraction(actionId);
    }

    /// <summary>Sets the install date to now, unless one is known.</summary>
    public void SetInstallDate()
    {
        // Two values mean that no date is known: the minimum, and the maximum with which
        // LuInstallDate starts.
        var stored = InstallDate.Value.ToUniversalTime();
        if (stored == DateTime.MinValue.ToUniversalTime() || stored == DateTime.MaxValue.ToUniversalTime())
            InstallDate.Value = LuPlayerManager.Calendar.GetUtcNow().UtcDateTime;
    }

    public DateTime GetInstallDate() => InstallDate.Value;

    public bool GetPuzzleAbandoned() => PuzzleAbandoned;
    public void TogglePuzzleAbandoned() => PuzzleAbandoned.Value = !PuzzleAbandoned.Value;
    public int GetTipRemainingAppearances() => TipRemainingAppearances;
    public void SetTipRemainingAppearances(int n) => TipRemainingAppearances.Value = n;
    public void SetPlayerName(string name) => PlayerName.Value = name;
    public void UpdateSkinSelection(string skinSelectionId, string variantId) => SelectedSkins.SetString(skinSelectionId, variantId);
    public string GetSkinSelection(string skinSelectionId) => SelectedSkins.GetString(skinSelectionId, "") ?? "";
    /// <summary>
    /// Chests and rewards share ClaimedRewards, so a chest and a reward with the same id would
    /// overwrite each other's status.
    /// </summary>
    public void UpdateChestStatus(string chestId, bool isComplete) => ClaimedRewards.SetBool(chestId, isComplete);
    public bool GetChestStatus(string id) => ClaimedRewards.GetBool(id, false);
    public void UpdateRewardStatus(string rewardId, bool isComplete) => ClaimedRewards.SetBool(rewardId, isComplete);
    public bool GetRewardStatus(string id) => ClaimedRewards.GetBool(id, false);
    public bool CanShowAuthOffer() => AllowAuthOfferDialog;
    public void SetAllowAuthOffer(bool value) => AllowAuthOfferDialog.Value = value;
    public int GetLevelToShowAuthOffer() => LevelNumberToShowAuthOffer;
    public void SetLevelToShowAuthOffer(int levelNum) => LevelNumberToShowAuthOffer.Value = levelNum;
    public int GetRemainingAuthOfferPopupCount() => AuthOfferRemainingAutoAppearances;
    public void SetRemainingAuthOfferPopupCount(int value) => AuthOfferRemainingAutoAppearances.Value = value;
    public int GetResetId() => ResetId;
    public void SetResetId(int value) => ResetId.Value = value;

    public override string ToString()
        => $"Id = {PlayerId} Name = {PlayerName} ADK = {Adk} Reset Id = {ResetId} Cur Data Id = {SyncPlayerDataId}"
            + $" Prev Data Id = {PrevPlayerDataId} Installed = {InstallDate} Gold = {Gold}";
}
