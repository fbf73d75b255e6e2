using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Outside.Analytics;
using Lumavale.Screens.Level;

namespace Lumavale.Events;

/// <summary>What a level is worth in a duel. A level that has begun in time counts, however late it is won.</summary>
public sealed partial class VersusEventScriptable
{
    /// <summary>The points of a win at the first attempt, the second and so on; the last serves all later ones.</summary>
    public int[] attemptAmounts = [];

    public bool Match3InEvent { get; private set; }

    /// <summary>The points of the level that has just been won, and how many attempts had failed before.</summary>
    public int LastGrantedRewards { get; private set; }
    public int LastAttemptCount { get; private set; }

    /// <summary>The scores that the player has seen last.</summary>
    public (int Player, int AI) LastSeenScores { get; private set; }

    public override Task InitializeEventAsync()
    {
        EventManager.Listen<Match3BoardCreated>(BoardCreated);
        EventManager.Listen<LevelCompleteEvent>(LevelComplete);
        EventManager.Listen<Match3ProductGain>(OnProductGain);
        EventManager.Listen<VersusEventScoreSeen>(() => CacheScores(useLastScore: false));
        return base.InitializeEventAsync();
    }

    public int GetDifficultyAttemptPoints(Match3LevelDifficulty difficulty, int attempts) =>
        attemptAmounts[Math.Clamp(attempts, 0, attemptAmounts.Length - 1)] * LevelPoints.MultiplierOf(difficulty);

    public int GetCurrentLevelPotentialPoints(Match3LevelDifficulty difficulty) =>
        Match3InEvent ? GetDifficultyAttemptPoints(difficulty, CoreData.Match3LevelAttempts - 1) : 0;

    public void CacheScores(bool useLastScore) => LastSeenScores = (Data.VersusPoints, useLastScore ? LastAIScore : AIScore);

    public async Task<bool> RunEORSequence()
    {
        if (!IsCurrentThemeDownloaded || !IsDuelOpen || LastGrantedRewards <= 0) return false;
        ((IPNL_Reward)UIPanel.UIPanelService.GetPanel(Match3PanelIDs.EORPanel)).TriggerNoFadeIn();
        return await ShowPanelAsync(DownloadedTheme!.Match3EORPanelID);
    }

    void BoardCreated()
    {
        LastGrantedRewards = 0;
        Match3InEvent = Data.HasStartedCompetition && !IsCompetitionOver;
        LastAIScore = AIScore;
    }

    void LevelComplete(object sender, LevelCompleteEvent end)
    {
        if (end.CompleteState != Match3GameState.GameWon) return;
        int points = GetCurrentLevelPotentialPoints(end.Level.Difficulty);
        Match3InEvent = false;
        if (points == 0) return;
        Data.VersusPoints += points;
        Data.CompetitionLevelsCompleted++;
        LastGrantedRewards = points;
        LastAttemptCount = CoreData.Match3LevelAttempts - 1;
        QueueEventSave();
    }

    void OnProductGain(object sender, Match3ProductGain gain)
    {
        if (LastGrantedRewards != 0 && Analytics is { } analytics)
            gain.GainProducts.Add(analytics.ProductFromCurrency(Currency, VirtualCurrencyKind.GRIND, LastGrantedRewards));
    }
}
