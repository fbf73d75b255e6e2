/*
 * Draws the duel's main screen from the event's current state and sends the player's choices back
 * to the event or on to another hub state. ShowState is the centre: it reads the state, lets
 * ShowOnly clear the screen, and then fills in what that state needs. For a running, won or lost
 * duel it ends in ShowScores, which builds the towers and replays the points that the opponent has
 * gained since the last look. ShowOnly has to come first, because it empties the towers and stops
 * a running replay.
 */
using Lumavale.Screens.Hub;
using static Lumavale.Events.IVersusEvent;

namespace Lumavale.Events;

/// <summary>The cake table: two towers of cupcakes that grow while a duel lasts, and whatever the duel's state offers to do.</summary>
public sealed partial class PNL_1v1_Main : UIPanel_Validated
{
    /// <summary>What each state shows; an object may belong to several.</summary>
    public SceneObject[] activeObjects = [], lostObjects = [], winObjects = [], finishedObjects = [], startObjects = [], cooldownObjects = [];
    public required TimerDisplay eventTimer, cooldownTimer;
    public required UI_VersusProgress progress;
    public required RewardRow TooltipRewards { get; set; }
    public required SceneObject playerWinningContainer, aiWinningContainer;
    public required UILocLabelBase infLivesLabel;
    public required CupcakeTower cupcakesLeft, cupcakesRight;
    [NeedsAnimator(Parameters = ["AIOvertake"])]
    public required Animator progressAnimator;
    public float progressChangeStartDelay = .5f, progressChangeLerpTime = .75f;

    /// <summary>
    /// Set by ShowState and read by UI_Close, so the event is ended only after the player has seen
    /// that it is over.
    /// </summary>
    bool showedEventEnd;
    /// <summary>
    /// Kept so that ShowOnly can stop the replay of the opponent's points before the screen is
    /// drawn anew.
    /// </summary>
    Tween catchUp;

    protected override string ReportedScreenName => "1v1Main";

    static VersusEventScriptable Duel => VersusEventScriptable.Current;

    /// <summary>
    /// Counts the layers of both towers. The leader's tower grows with the time and gets its top in the last minute. The other tower's height
    /// follows from its share of the leader's points. Whoever has points has at least one layer.
    /// </summary>
    public static (int Player, int Opponent) CountLayers(int player, int opponent, float shareOfTime, bool isLastMinute, int most)
    {
        // Without this exit, two zero scores would be divided by each other below.
        if (player == 0 && opponent == 0) return (0, 0);
        // The limit keeps the top layer free for the last minute and needs a tower of at least two
        // layers. With 6 layers at half time the leader gets 3; at full time the limit gives 5,
        // and the last minute makes it 6.
        int leader = Math.Clamp((int)MathF.Round(shareOfTime * most), 1, most - 1) + (isLastMinute ? 1 : 0);
        float share = (float)Math.Min(player, opponent) / Math.Max(player, opponent);
        // The top is left out here too, so the other side can't reach it. With 10 points against 7
        // and a leader at 3 layers, .7 * 3 rounds to 2. Equal scores at full time give 6 and 5.
        int other = share == 0 ? 0 : Math.Max(1, (int)MathF.Round(share * Math.Min(leader, most - 1)));
        // A tie counts as the player's lead, as it does in ShowLeader.
        return opponent > player ? (other, leader) : (leader, other);
    }

    public void UI_Close()
    {
        ReportButton("close", includeEventInformation: true);
        if (showedEventEnd) Duel.TryEndEvent();
        FSM_HubWorld.FSM.ChangeState(HubStates.MainMenu);
    }

    public void UI_Okay()
    {
        switch (Duel.EventState)
        {
            case EventStates.Cooldown:
                ReportButton("okay_cooldown", includeEventInformation: true);
                FSM_HubWorld.FSM.ChangeState(HubStates.MainMenu);
                break;
            case EventStates.Lost:
                ReportButton("okay_lost", includeEventInformation: true);
                // The screen stays open after the reset, and ShowState then draws whatever state
                // the duel has now.
                Duel.ResetEvent(start: false, startCooldown: true);
                Duel.TriggerSaveQueue();
                Duel.TriggerHubVisit();
                ShowState();
                break;
            default:
                UI_Close();
                break;
        }
    }

    public void UI_Claim()
    {
        Duel.TriggerHubVisit();
        ReportButton("claim", includeEventInformation: true);
        FSM_HubWorld.FSM.ChangeState(VersusEventFSMStates.Giftbox);
    }

    public void UI_Play()
    {
        ReportButton("play", includeEventInformation: true);
        FSM_HubWorld.OpenPregame();
    }

    public void UI_Info()
    {
        // Without a downloaded theme there is no panel to name, so the press is only reported.
        if (Duel.DownloadedTheme is { } theme) UIPanelService.Show(theme.InfoPanelID);
    }

    /// <summary>Timers call it again when they have run out.</summary>
    public void ShowState()
    {
        // Read once, because the state can change with the clock; objects, report and scores must
        // all follow from the same one.
        var state = Duel.EventState;
        (var objects, string screen) = state switch
        {
            EventStates.CanStart => (startObjects, "Start"),
            EventStates.Claim => (winObjects, "Claim"),
            EventStates.Lost => (lostObjects, "Lost"),
            EventStates.Active => (activeObjects, "Main"),
            EventStates.Cooldown => (cooldownObjects, "Cooldown"),
            _ => (finishedObjects, "Finished"),
        };
        if (state != EventStates.Disabled) UIButtonClickedEvent.Fire(this, "HubWorld", "screen_versusEvent" + screen, includeEventInformation: true);
        ShowOnly(objects);
        // True for Disabled and ShouldEnd, which have no case of their own above.
        showedEventEnd = objects == finishedObjects;
        if (state == EventStates.CanStart) progress.Setup(playerScore: 0, aiScore: 0, seed: 1); // there is no opponent yet
        else progress.Setup(Duel.FakePlayerSeed);
        EventManager.Fire(this, new VersusEventScoreSeen());

        // Active, Claim and Lost break out and go on to the scores. The others return, so their
        // towers stay empty as ShowOnly left them.
        switch (state)
        {
            case EventStates.CanStart:
                infLivesLabel.Set("Reward_Minutes", [LocSubstring.Number(Duel.CurrentSegmentInfo.CompetitionDuration)]);
                return;
            case EventStates.Cooldown:
                cooldownTimer.SetDuration(Duel.CooldownTimeRemaining);
                return;
            case EventStates.Active:
                eventTimer.SetDuration(Duel.CurrentCompetitionTimeRemaining);
                break;
            case EventStates.Claim:
                EventManager.Fire(this, new VersusEvent_PlayerWinOpen());
                Duel.SeenClaim();
                break;
            case EventStates.Lost:
                EventManager.Fire(this, new VersusEvent_PlayerLoseOpen());
                break;
            default: return;
        }
        if (state != EventStates.Active) eventTimer.SetTextDirectly(new LocID("Countdown_Finished"));
        ShowScores(Duel.Data.VersusPoints, Duel.AIScore);
    }

    protected override void OnTurnOn()
    {
        TooltipRewards.Show(Duel.reward.Rewards);
        ShowState();
    }

    void ShowOnly(SceneObject[] objects)
    {
        // A replay still running would go on writing its old scores over those that are set next.
        catchUp.Kill();
        SceneObject[] all =
        [
            .. activeObjects, .. lostObjects, .. winObjects, .. finishedObjects, .. startObjects, .. cooldownObjects, .. opponentSearchingObjects,
            .. heartAnimationObjects, playerWinningContainer, aiWinningContainer,
        ];
        // Membership in the chosen list decides, not the list an object comes from, so an object
        // shared by several states stays on. Both leader marks go off here until ShowLeader sets
        // them.
        foreach (var each in all) each.SetActive(objects.Contains(each));
        cupcakesLeft.Show(0);
        cupcakesRight.Show(0);
    }

    void ShowScores(int player, int opponent)
    {
        float shareOfTime = Duel.CurrentCompetitionTimeMinutes / Duel.CurrentSegmentInfo.CompetitionDuration;
        // The left tower's number of layers is used for both, so the two need equally many.
        var (left, right) = CountLayers(player, opponent, shareOfTime, Duel.CurrentCompetitionTimeRemaining.TotalMinutes <= 1, cupcakesLeft.Layers.Length);
        cupcakesLeft.Show(left);
        cupcakesRight.Show(right);
        if (Duel.LastAIScore < opponent) PlayAIGainPointsAnimation(player, Duel.LastAIScore, opponent);
        else ShowLeader(player, opponent);
        // Comes last, because the comparison and the replay above need the old cached score. The
        // replay has it as a copy and can run on after the reset.
        Duel.ResetCachedAIScore();
    }

    /// <summary>Counts up what the opponent has won since the player last looked.</summary>
    void PlayAIGainPointsAnimation(int player, int before, int opponent)
    {
        // ShowState has already put the present scores on the bar, so the old one is put back
        // before the count starts.
        Show(before);
        ShowLeader(player, before);
        catchUp = Tweens.Call(progressChangeStartDelay, () =>
        {
            ShowLeader(player, opponent);
            // Plays only if this gain takes the lead: with 5 points for the player, a rise from 4
            // to 7 does, one from 6 to 7 doesn't.
            if (before <= player && opponent > player) progressAnimator.SetTrigger("AIOvertake");
        }).Append(Tweens.To(() => before, Show, opponent, progressChangeLerpTime));

        void Show(int score) => progress.ShowScores(player, score);
    }

    void ShowLeader(int player, int opponent)
    {
        // At 0:0 neither mark is shown.
        playerWinningContainer.SetActive(player > 0 && player >= opponent);
        aiWinningContainer.SetActive(opponent > player);
    }
}
