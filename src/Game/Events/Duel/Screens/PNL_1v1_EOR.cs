using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>After a won level: the cupcakes that it has brought, and then their flight into the duel's bar.</summary>
public sealed class PNL_1v1_EOR : UIPanel_Validated
{
    /// <summary>The lowest positions at which the bar starts and ends its movement. So a win is seen to move it, even if the player leads by far.</summary>
    const float LeastStart = .4f, LeastEnd = .2f;

    /// <summary>The state that "Continue" leads to starts the cupcakes. The other parameters choose how the standing is told.</summary>
    [NeedsAnimator(Parameters = ["Continue", "PlayerWins", "WinnerChanged", "FirstMatch"])]
    public required Animator animator;
    public required UI_VersusProgress progress;
    /// <summary>Calls <see cref="CupcakeHit"/> and <see cref="FinalCupcake"/>.</summary>
    public required ParticleSystem cupcakeParticleImage;
    public required UILocLabelBase cupcakeAmount, shovelAmount;
    public required UILocLabelBase StandingLabel { get; set; }
    /// <summary>One mark each for a win at the first, the second and the third attempt.</summary>
    public required SceneObject[] AttemptMarks { get; set; }
    /// <summary>Shown when the level has also brought shovels, the lottery's tokens.</summary>
    public required SceneObject shovelsContainer;
    public float waitTime = 2, cupcakeSpawnPerSecond = 10;
    public int maxCupcakeVisual = 20;

    int spawnCount, destroyedCount, playerScoreBefore;
    float startBarPos, endBarPos;
    bool hasContinued;

    static VersusEventScriptable Duel => VersusEventScriptable.Current;

    public async Task UI_Continue()
    {
        if (hasContinued) return;
        hasContinued = true;
        animator.SetTrigger("Continue");
        EventManager.Fire(this, new VersusEvent_EOR_ProgressAppear());
        await Wait.Seconds(waitTime);
        UI_ClosePopup_Confirm();
    }

    public void CupcakeHit()
    {
        EventManager.Fire(this, new VersusEvent_EOR_CupcakeHit());
        Service.TryGet<HapticService>()?.LightImpact();
        destroyedCount++;
        ShowArrived(Math.Min(1, (float)destroyedCount / spawnCount));
    }

    public void FinalCupcake()
    {
        ShowArrived(1);
        EventManager.Fire(this, new VersusEvent_EOR_FinalCupcake());
    }

    protected override void OnTurnOn()
    {
        Service.TryGet<HapticService>()?.LightImpact();
        EventManager.Fire(this, new VersusEvent_EOR_CongratsAppear());
        int shovels = RealtimeEventService.Find<LotteryEventScriptable>()?.GainedPointsOnLevelWon ?? 0;
        shovelsContainer.SetActive(shovels != 0);
        shovelAmount.SetSubstituteStrings(LocSubstring.Number(shovels));
        cupcakeAmount.SetSubstituteStrings(LocSubstring.Number(Duel.LastGrantedRewards));
        foreach (var (failedAttempts, mark) in AttemptMarks.Index()) mark.SetActive(failedAttempts == Duel.LastAttemptCount);

        int player = Duel.Data.VersusPoints;
        int opponent = Duel.LastAIScore;
        var seen = Duel.LastSeenScores;
        bool playerWins = player >= opponent;
        bool isFirstMatch = Duel.Data.CompetitionLevelsCompleted == 1;
        bool winnerChanged = playerWins && (seen.Player < seen.AI || seen == (0, 0));
        animator.SetBool("PlayerWins", playerWins);
        animator.SetBool("WinnerChanged", winnerChanged);
        animator.SetBool("FirstMatch", isFirstMatch);
        StandingLabel.Set(
            !playerWins ? "Duel_Behind"
            : isFirstMatch ? "Duel_GoodStart"
            : winnerChanged ? "Duel_TakesLead"
            : "Duel_KeepsLead");
        // The bar starts with the opponent's new score, so that only the win moves it.
        startBarPos = Math.Max(LeastStart, UI_VersusProgress.GetCupcakePositionFromScores(seen.Player, opponent));
        endBarPos = Math.Max(LeastEnd, UI_VersusProgress.GetCupcakePositionFromScores(player, opponent));
        playerScoreBefore = seen.Player;
        spawnCount = Math.Clamp(player - seen.Player, 0, maxCupcakeVisual);
        destroyedCount = 0;
        hasContinued = false;
        progress.SetAIDisplay(opponent, Duel.FakePlayerSeed);
        ShowArrived(0);

        cupcakeParticleImage.Pictures = Duel.DownloadedTheme?.LoadPicture("cupcake-pink") is { } cupcake ? [cupcake] : [];
        cupcakeParticleImage.Rate = cupcakeSpawnPerSecond;
        cupcakeParticleImage.Duration = (spawnCount + .5f) / cupcakeSpawnPerSecond;
    }

    protected override void OnTurnOff() => Duel.CacheScores(useLastScore: true);

    void ShowArrived(float share)
    {
        progress.SetBarFromOffset(float.Lerp(startBarPos, endBarPos, share));
        progress.SetPlayerDisplay((int)MathF.Round(float.Lerp(playerScoreBefore, Duel.Data.VersusPoints, share)));
    }
}
