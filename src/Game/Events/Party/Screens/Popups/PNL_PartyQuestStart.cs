using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>The guests arrive: faces gather around the player's, and a counter races up to the full field.</summary>
public sealed class PNL_PartyQuestStart : UIPanel_Validated
{
    const string Full = nameof(Full);
    const float ShortestPause = .05f, LongestPause = .15f;

    public float animateDuration = 2.6f, avatarAnimationDuration = 2.4f;
    public required UILocLabelTextMesh playersText;
    /// <summary>The avatars in the order of their arrival; the first is the player's.</summary>
    public required SceneObject[] Avatars { get; set; }
    public required SceneObject tapToContinueContainer;
    [NeedsAnimator(Parameters = [Full])]
    public required Animator playerTextAnimator;

    CancellationTokenSource animationTokenSource = new();

    static PartyQuestScriptable Quest => PartyQuestScriptable.Current;

    public void UI_Continue()
    {
        if (!FSM_PartyQuest.FSM.IsInState(FSM_PartyQuest.Start)) return;
        EventManager.Fire(this, new PartyQuest_QuestStart_MusicStartEvent());
        FSM_PartyQuest.FSM.ChangeState(FSM_PartyQuest.Contest);
    }

    public void UI_Close() => FSM_PartyQuest.Leave();

    protected override void OnTurnOn()
    {
        UIPanelService.Hide(UIPanelIds.Currency);
        PartyQuestEnvironment.Instance.ShowStage(0);
        tapToContinueContainer.SetActive(false);
        Avatars.SetActiveAll(false);
        for (int i = 1; i < Avatars.Length; i++) Avatars[i].GetBelow<PF_Avatar>(includeInactive: true)!.ShowRival(Quest.AvatarSeedOffset + i);
        ShowCount(1);
    }

    protected override void OnShown()
    {
        animationTokenSource = new();
        AnimatePlayers(animationTokenSource.Token).Forget("The guests' arrival");
    }

    protected override void OnTurnOff() => animationTokenSource.Cancel();

    async Task AnimatePlayers(CancellationToken token)
    {
        float elapsed = 0;
        float nextUpdate = 0;
        int arrivedCount = 0;
        while (elapsed < animateDuration)
        {
            elapsed += Time.Delta;
            if (nextUpdate <= elapsed)
            {
                nextUpdate = Math.Min(nextUpdate + Chance.Range(ShortestPause, LongestPause), animateDuration);
                ShowCount((int)MathF.Ceiling(Quest.PlayerCount * EaseFunc.Evaluate(Ease.InQuart, Math.Min(1, elapsed / animateDuration))));
                Service.Get<HapticService>().LightImpact();
                EventManager.Fire(this, new PartyQuest_QuestStart_NumberIncreaseEvent());
            }
            float share = EaseFunc.Evaluate(Ease.InQuad, .1f + .9f * Math.Min(1, elapsed / avatarAnimationDuration));
            while (arrivedCount < Avatars.Length && share * Avatars.Length > arrivedCount)
            {
                Avatars[arrivedCount].SetActive(true);
                arrivedCount++;
            }
            if (await Wait.NextFrame(token).OrCancelled()) return;
        }
        EventManager.Fire(this, new PartyQuest_QuestStart_NumberHit100Event());
        playerTextAnimator.SetTrigger(Full);
        tapToContinueContainer.SetActive(true);
    }

    void ShowCount(int players) => playersText.SetTextDirectly($"{players} / {Quest.PlayerCount}");
}
