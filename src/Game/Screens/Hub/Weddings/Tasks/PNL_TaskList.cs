using Lumavale.Backend;
using Lumavale.Match3.View;
using Lumavale.Meta;

namespace Lumavale.Screens.Hub;

/// <summary>
/// The list of tasks that can be bought now, with stars. After a purchase the hub places the decoration and returns here. The list then ticks the
/// task off, pays its coins and adds the tasks that have become possible. The counters stand still from the purchase until the coins have landed.
/// </summary>
public sealed class PNL_TaskList : UIPanel
{
    const float AfterLastStar = .1f, FitSpeed = 12;

    readonly List<UI_TaskCard> taskCards = [];
    CancellationTokenSource taskFlowCancellationTokenSource = new();
    DecorationItem? pendingClaim;
    int currentCashShown;
    IDisposable? counters;

    public required UI_TaskCard taskCardTemplate;
    public required UIScroll scrollRect;
    public required UISlider taskCompletionSlider;
    public required TextLabel tasksCompletedLabel;
    public required UILocLabelTextMesh titleLabel;
    public required UI_TaskList_ToolTip taskListToolTip;
    public required Animator coinGainAmountAnimator;
    public required UILocLabelTextMesh coinAmountText;
    public required FlyoutParticles starFlyout;

    /// <summary>On while some task can be bought; an unattended game presses it.</summary>
    public required SceneObject autoPlayObject;

    /// <summary>The least and the greatest height of the list, in pixels. Between them it is as high as its cards.</summary>
    public float LeastListHeight { get; set; }
    public float MostListHeight { get; set; }

    /// <summary>Seconds before the tick, and from there to the coins.</summary>
    public float tickDelay = .5f, coinFlyoutDelay = .5f;

    /// <summary>True when a task was bought, and its tick and coins are still to be shown.</summary>
    public bool HasPendingClaim => pendingClaim != null;

    /// <summary>True from a purchase until the list shows the next tasks; after a wedding's last task, until the wedding has been played.</summary>
    [NotAuthored]
    public bool IsDoingTaskFlow { get; private set; }

    static TaskService Tasks => Service.Get<TaskService>();

    static IEnumerable<DecorationItem> OpenTasks => Tasks.GetCurrentWeddingDecorationItems().Where(item => item.IsOpen());

    public void SetIsDoingTaskFlowFalse() => IsDoingTaskFlow = false;

    /// <summary>Ends the flow of a purchase after a failure, or after the wedding. The counters show what the player has.</summary>
    public void AbandonTaskFlow()
    {
        pendingClaim = null;
        IsDoingTaskFlow = false;
        SetInteractable(true);
        ReleaseCounters();
    }

    public bool CanDoAnyTask() => taskCards.Exists(card => card.CanBeBought);

    /// <summary>Scrolls to a task, and makes its price bounce.</summary>
    public void PointAt(DecorationItem task)
    {
        if (taskCards.Find(card => card.AssignedDecoration == task) is not { } card) return;
        scrollRect.CenterScrollElement(card.Object.Rect!);
        card.PlayButtonSquidgeAnimation();
    }

    public void UI_TaskListClosed()
    {
        taskFlowCancellationTokenSource.Cancel();
        IsDoingTaskFlow = false; // or the hub would take the flow for a failed one, and show its coins before they land
        FSM_HubWorld.FSM.ChangeState(HubStates.MainMenu);
    }

    public void UI_WeddingGiftClicked()
    {
        taskListToolTip.Get<Tooltip>()!.Show();
        EventManager.Fire(this, new TooltipOpenedEvent());
    }

    [NotPatchable]
    public void AI_StartFirstAfforableTask()
    {
        if (!GetInteractable()) return;
        foreach (var card in taskCards.Where(card => card.CanBeBought))
        {
            if (AutoplayExtensions.TryPressButton(card.CostButton)) return;
            // The button may be out of sight, towards the other end of the list.
            scrollRect.VerticalPosition = scrollRect.VerticalPosition > .5f ? 0 : 1;
            UILayout.Now();
            if (AutoplayExtensions.TryPressButton(card.CostButton)) return;
        }
        autoPlayObject.SetActive(false);
    }

    protected override void OnTurnOn()
    {
        taskFlowCancellationTokenSource = new CancellationTokenSource();
        RefreshPanelUI(ServerService.User.CoreData.CompletedTasks.Count, Tasks.GetCurrentWeddingDecorationItemsTemplate().Count);
        if (pendingClaim != null) Guard(HandlePendingClaimsTaskFlow(pendingClaim, taskFlowCancellationTokenSource.Token));
        else RefreshTaskCards();
        RefreshPrices();
        UILayout.Now();
        FitList(1);
    }

    protected override void OnUpdate() => FitList(Math.Min(1, Time.Delta * FitSpeed));

    /// <summary>Opening the panel switches its input on, which must stay off until a task that was bought is ticked off.</summary>
    protected override void OnShown() => SetInteractable(pendingClaim == null);

    // ---- The list ----

    void RefreshPanelUI(int completedTaskCount, int totalTaskCount)
    {
        tasksCompletedLabel.Text = $"{completedTaskCount} / {totalTaskCount}";
        titleLabel.Set(Service.Get<EnvironmentService>().GetEnvironmentSceneInfo(Tasks.GetCurrentVisualWeddingEnvironmentID()).environmentName);
        taskCompletionSlider.Value = (float)completedTaskCount / Math.Max(1, totalTaskCount);
        taskListToolTip.InitializeToolTip(totalTaskCount - completedTaskCount);
        coinGainAmountAnimator.Object.SetActive(false);
    }

    void RefreshTaskCards()
    {
        RemoveCards(_ => true);
        foreach (var item in OpenTasks) AddCard(item);
        scrollRect.VerticalPosition = 1;
    }

    void RefreshPrices()
    {
        foreach (var card in taskCards.Where(card => !card.AssignedDecoration!.IsTaskComplete())) card.ShowPrice();
        autoPlayObject.SetActive(CanDoAnyTask());
    }

    void FitList(float shareOfWay)
    {
        var list = scrollRect.Object.Rect!;
        float way = Math.Clamp(scrollRect.Content.Size.Y, LeastListHeight, MostListHeight) - list.Size.Y;
        if (Math.Abs(way) > .5f) list.Size = list.Size with { Y = list.Size.Y + way * shareOfWay };
    }

    UI_TaskCard AddCard(DecorationItem item)
    {
        var card = taskCardTemplate.Object.Instantiate(scrollRect.Content.Object).Get<UI_TaskCard>()!;
        taskCards.Add(card);
        card.Setup(item, (pressed, task) => Guard(OnClickTask(pressed, task)));
        return card;
    }

    void RemoveCards(Predicate<UI_TaskCard> which)
    {
        foreach (var card in taskCards.FindAll(which))
        {
            taskCards.Remove(card);
            card.Object.Destroy();
        }
    }

    // ---- Buying ----

    async Task OnClickTask(UI_TaskCard taskCard, DecorationItem decoItem)
    {
        if (decoItem.IsTaskComplete()) return;
        taskFlowCancellationTokenSource.Cancel();
        taskFlowCancellationTokenSource = new CancellationTokenSource();
        if (!decoItem.CanAffordTask())
        {
            FSM_HubWorld.FSM.ChangeState(HubStates.NotEnoughStars);
            return;
        }

        int stars = ServerService.User.Currency.Stars;
        IsDoingTaskFlow = true;
        pendingClaim = decoItem;
        currentCashShown = ServerService.User.Currency.Coins;
        counters ??= PNL_Currency.HoldCounters(lives: false);
        SetInteractable(false);
        Tasks.SaveCompleteTask(decoItem);

        await FlyStars(taskCard, decoItem.TaskStarCost, stars);
        await Wait.Seconds(AfterLastStar);
        await taskCard.PlayButtonDisappearAnimation();
        Tasks.StartTask(decoItem);
    }

    Task FlyStars(UI_TaskCard card, int cost, int owned)
    {
        starFlyout.StartTarget = PNL_Currency.Instance.StarsContainer;
        starFlyout.EndTarget = card.CostButtonTransform;
        starFlyout.OnParticlesDestroyed = (_, _) =>
        {
            EventManager.Fire(this, new StarHitEvent());
            card.PlayButtonSquidgeAnimation();
            Service.Get<HapticService>().MediumImpact();
        };
        return starFlyout.SpawnFlyoutParticles(cost, emitted =>
        {
            PNL_Currency.SetCurrencyAmount(PNL_Currency.Stars, owned - emitted);
            EventManager.Fire(this, new StarAppearEvent());
        });
    }

    // ---- Claiming ----

    async Task HandlePendingClaimsTaskFlow(DecorationItem claim, CancellationToken token)
    {
        RemoveCards(card => card.AssignedDecoration != claim && (!card.AssignedDecoration.Exists() || card.AssignedDecoration.IsTaskComplete()));
        var claimedCard = taskCards.Find(card => card.AssignedDecoration == claim) ?? AddCard(claim);
        SetInteractable(false);
        claimedCard.PlayDisappearImmediateAnimation();
        await Wait.Seconds(tickDelay);
        EventManager.Fire(this, new DecoTaskTickEvent());
        await claimedCard.ShowCompleteAnim();
        await Wait.Seconds(coinFlyoutDelay);

        bool isLastWeddingItem = Tasks.HasCompletedCurrentTasks;
        var paying = PayAndRemove(claimedCard, claim.TaskCoinReward, isSkippable: !isLastWeddingItem, token);
        await SpawnNewCards(token);
        // A task that was bought meanwhile goes on with the flow.
        if (!isLastWeddingItem && pendingClaim == null) IsDoingTaskFlow = false;
        await paying;
        if (!isLastWeddingItem) return;
        FSM_HubWorld.FSM.ChangeState(HubStates.TaskGiftPanel);
        ReleaseCounters(); // the gift box holds them now
    }

    /// <param name="isSkippable">True when the player can buy the next task meanwhile.</param>
    async Task PayAndRemove(UI_TaskCard card, int coins, bool isSkippable, CancellationToken token)
    {
        var hub = UIPanelService.GetPanel<PNL_HubWorld>(UIPanelIds.HubWorld);
        pendingClaim = null;
        SetInteractable(isSkippable);
        hub.SetUpTaskButtonSlider(); // the hub's task button counts this task from now on
        coinAmountText.Set("Wedding_Plus", [LocSubstring.Number(coins)]);
        coinGainAmountAnimator.Object.Position = card.RewardFromTransform.Position;
        coinGainAmountAnimator.Object.SetActive(true);

        EventManager.Fire(this, new RewardComesHomeEvent(PNL_Currency.Coins, coins));
        await hub.ShowCoinFlyout(currentCashShown, coins, card.RewardFromTransform.Position);
        // After the last task the counters wait for the gift, because the player owns the gift's coins already.
        if (isSkippable && pendingClaim == null) ReleaseCounters();

        if (token.IsCancellationRequested || !card.Exists()) return;
        await card.DoCardScaleOutTweens(token);
        RemoveCards(other => other == card);
    }

    async Task SpawnNewCards(CancellationToken token)
    {
        foreach (var item in OpenTasks.Except(taskCards.Select(card => card.AssignedDecoration!)).ToArray())
        {
            if (token.IsCancellationRequested) return;
            var card = AddCard(item);
            RefreshPrices();
            await card.DoCardScaleInTween(_doAnimation: true, token);
        }
    }

    void ReleaseCounters()
    {
        counters?.Dispose();
        counters = null;
    }

    /// <summary>Watches a flow. If it fails, the list closes, so that the player is not left with one that takes no input.</summary>
    void Guard(Task flow)
    {
        Watch().Forget(Name);

        async Task Watch()
        {
            try { await flow; }
            catch (Exception error) when (error is not OperationCanceledException)
            {
                AbandonTaskFlow();
                if (FSM_HubWorld.FSM.IsInState(HubStates.TaskList)) UI_TaskListClosed();
                await FSM_HubWorld.TellFailure(error, "A wedding's task");
            }
        }
    }
}
