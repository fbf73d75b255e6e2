using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>A page with a leaderboard. One that has ended is claimed as soon as it is seen; the button only leads back to the hub, which presents the prize.</summary>
public abstract class UI_DailyRush_Tab_Board : UI_DailyRush_Tab
{
    public const int PodiumPlaces = 3;

    public required SceneObject claimObject;

    (LeaderboardReward Prize, Task Claim)? waitingPrize;
    int eventSeed;

    public override DateTime? EndTime => Board.GetEventLeaderboardResetDate();

    protected abstract BaseDailyRushLeaderboardData Board { get; }

    /// <summary>True while a prize waits for a press of the button.</summary>
    protected bool HasPrize => waitingPrize != null;

    protected override bool AllowAutoClose => !HasPrize;

    bool IsMonthly => Board == Rush.monthlyLeaderboardData;

    /// <summary>Leaves the page as it is while a prize waits for the button.</summary>
    public sealed override void SetUpTab()
    {
        if (!HasPrize) ShowBoard();
    }

    public void UI_ClaimReward()
    {
        claimObject.SetActive(false);
        Report("claim_pressed");
        if (HasPrize) FSM_HubWorld.FSM.ChangeState(HubStates.MainMenu);
    }

    /// <summary>Makes the hub present a waiting prize, whichever way the player leaves.</summary>
    public override void Leave()
    {
        if (waitingPrize is not var (prize, claim)) return;
        waitingPrize = null;
        Present(prize, claim).Forget(ToString());
    }

    protected abstract void ShowBoard();

    protected abstract Task Present(LeaderboardReward prize, Task claim);

    /// <summary>Closes a leaderboard that has ended; true when it has a prize for the player.</summary>
    protected bool ClaimIfEnded()
    {
        if (!Board.LeaderboardHasReset) return false;
        var prize = Board.GetCurrentLeaderboardRewards();
        var claim = Rush.ClaimLeaderboardRewards(IsMonthly);
        claim.Forget("Closing a leaderboard");
        if (prize == null) return false;
        waitingPrize = (prize, claim);
        Report("claim_shown");
        return true;
    }

    protected void Report(string buttonId) =>
        UIButtonClickedEvent.Fire(this, IsMonthly ? "daily_rush_monthly" : "daily_rush_weekly", buttonId, includeEventInformation: true);

    protected void Fill(UI_DailyRush_ScoreCard card, LeaderboardEntry entry, int rank) =>
        card.SetUpFakePlayer(entry, rank, Board.GetFakePlayerSeed(entry.fakePlayerID, eventSeed));

    /// <summary>The standings of this moment. The rivals keep their names and faces when a claim's answer opens the next period.</summary>
    protected LeaderboardData ReadStandings()
    {
        eventSeed = Board.GetEventSeed();
        return Board.GenerateLeaderboard(Board.AverageLevelsPerDay);
    }
}
