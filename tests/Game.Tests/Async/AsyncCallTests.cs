using Lumavale.Backend;
using Lumavale.Tests;

namespace Lumavale.Async;

public class AsyncCallTests : GameTest
{
    readonly Screen screen;
    readonly IDisposable retries = FrameLoop.Each(FramePoint.Update, RetryPolicyQueue.ProcessRetries);
    int attempts;

    public AsyncCallTests()
    {
        StepUntil(new ServiceProvider(new GameSettings { ServiceTypes = [nameof(Screen)] }).InitServicesAsync());
        screen = Service.Get<Screen>();
    }

    public override void Dispose()
    {
        retries.Dispose();
        base.Dispose();
    }

    /// <summary>Panels and blocker on paper: it writes down what the player would see.</summary>
    sealed class Screen : ServerOnPaper, IUIPanelService, IErrorRetryPopup
    {
        public readonly List<string> Told = [];
        public TaskCompletionSource<string> Popup = new();
        bool canCancel;

        public IUIPanel Show(PanelID panel, bool push)
        {
            Told.Add($"show {panel}");
            return this;
        }

        public IUIPanel Hide(PanelID panel, string closeResult)
        {
            Told.Add($"hide {panel}");
            return this;
        }

        public IUIPanel GetPanel(PanelID panel) => this;

        public Task<string> ShowPopupAsync(bool clearQueue, CancellationToken token)
        {
            Told.Add(canCancel ? "ask, or cancel" : "ask");
            Popup = new();
            return Popup.Task;
        }

        public IErrorRetryPopup ToggleCancelAvailable(bool cancelAvailable)
        {
            canCancel = cancelAvailable;
            return this;
        }

        public IErrorRetryPopup SetButtonText(LocID text) => this;
        public IErrorRetryPopup OfferRemedy(Remedy? remedy) => this;

        public void SetError(LocSubstring error) { }
        public void HideAll() { }
    }

    Func<Task<int>> FailTimes(int times, string error = "InternalServerError") => async () =>
    {
        await Wait.NextFrame();
        return ++attempts > times ? attempts : throw new IOException(error);
    };

    [Fact]
    public void The_first_failure_is_repeated_silently_and_each_later_one_when_the_player_agrees()
    {
        var call = AsyncCall.TryAllowRetry(FailTimes(2), null, null, AsyncCall.LoadingScreenType.LoadingScreen);
        Step(60);
        Assert.Equal(["show Loading", "hide Loading", "show Loading", "hide Loading", "ask"], screen.Told);
        screen.Popup.SetResult("Cancel"); // as when the game itself closes the popup
        Assert.Equal(3, StepUntil(call).Result);
        Assert.Equal(["show Loading", "hide Loading"], screen.Told.Skip(5));
        TakeErrors();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_player_who_gives_up_ends_the_call_with_its_last_error(bool rethrow)
    {
        var call = AsyncCall.TryAllowRetry(FailTimes(9), null, null, allowCancel: true, rethrowException: rethrow);
        Step(60);
        screen.Popup.SetResult("Cancel");
        if (rethrow) Assert.Throws<IOException>(() => StepUntil(call));
        else Assert.IsType<IOException>(StepUntil(call).Error);
        Assert.Equal((2, "ask, or cancel"), (attempts, Assert.Single(screen.Told)));
        TakeErrors();
    }

    [Fact]
    public void An_error_that_does_not_pass_ends_the_call_at_once()
    {
        Assert.Throws<IOException>(() => StepUntil(AsyncCall.TrySaveProgress(FailTimes(1, "No such item"))));
        Assert.Equal((1, 0), (attempts, screen.Told.Count));
        Assert.StartsWith("TryAllowRetry failed: ", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void Whatever_is_asked_again_has_the_same_id_and_everything_else_its_own()
    {
        var ids = new List<string>();
        async Task Ask(int refusals)
        {
            ids.Add(RequestIds.Next("Pay"));
            await Wait.NextFrame();
            ids.Add(RequestIds.Next("Grant"));
            ids.Add(RequestIds.Next("Grant"));
            if (attempts++ < refusals) throw new IOException("A task was canceled");
        }

        StepUntil(AsyncCall.TrySaveProgress(() => Ask(refusals: 1)));
        Assert.Equal(ids[..3], ids[3..]);
        StepUntil(AsyncCall.TrySaveProgress(() => Ask(refusals: 0)));
        StepUntil(Ask(refusals: 0));
        Assert.Equal(9, ids.Distinct().Count());
        TakeErrors();
    }

    [Fact]
    public void One_popup_asks_for_all()
    {
        var calls = Enumerable.Range(0, 3).Select(_ =>
        {
            int left = 2;
            return AsyncCall.TrySaveProgress(() => left-- > 0 ? Task.FromException(new IOException("403 Forbidden")) : Task.CompletedTask);
        }).ToArray();
        Step(60);
        var failed = AsyncCall.Try(Task.FromException(new IOException("No such account")), rethrowException: false);
        Step(60);
        Assert.Equal(["ask"], screen.Told);

        screen.Popup.SetResult("Confirm");
        Step(60);
        screen.Popup.TrySetResult("Confirm"); // the second popup tells of the failed call
        StepUntil(Task.WhenAll(calls));
        Assert.False(StepUntil(failed).Successful);
        Assert.Equal(["ask", "ask"], screen.Told);
        TakeErrors();
    }

    [Fact]
    public void Calls_that_overlap_take_back_every_purchase_blocker()
    {
        var gates = new[] { new TaskCompletionSource(), new TaskCompletionSource() };
        var calls = gates.Select(gate => AsyncCall.Try(gate.Task, loadingScreenType: AsyncCall.LoadingScreenType.PurchaseBlocker)).ToArray();
        Assert.Equal(2, screen.Blockers);
        gates[0].SetResult();
        Assert.Equal(1, screen.Blockers);
        gates[1].SetResult();
        StepUntil(Task.WhenAll(calls));
        Assert.Equal(0, screen.Blockers);
    }
}
