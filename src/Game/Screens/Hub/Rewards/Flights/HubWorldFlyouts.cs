using System.Numerics;

namespace Lumavale.Screens.Hub;

/// <summary>
/// Flies what the player has been given into the hub, over all screens: coins and lives into their counters, boosters into the play button. It only
/// shows what the backend has granted before. Flights may overlap, and one that fails leaves nothing on the screen.
/// </summary>
public sealed partial class HubWorldFlyouts : Component
{
    public required UI_RewardFlyout ItemTemplate { get; set; }
    /// <summary>The coins of one flight; the rate of the particle system is their number.</summary>
    public required ParticleSystem CoinTemplate { get; set; }
    public required ParticleSystem coinFlyoutEndPFXSystem;
    public required ReusedBurstParticle onItemSpawnedPFXSystem;

    /// <summary>Where the items of a bundle appear, with a layout for each number of items.</summary>
    public required PositionConfigurations StoreLayouts { get; set; }
    /// <summary>Where the coins of a bundle appear.</summary>
    public required SceneObject StoreCoinsStart { get; set; }

    /// <summary>Seconds between two coins.</summary>
    public float CoinInterval { get; set; } = .05f;
    /// <summary>Seconds from the first coin to the first item, and between two items.</summary>
    public float coinsDelay = 2, emitDelay = .5f;
    /// <summary>Seconds for which items stand before they fly.</summary>
    public float ShowTime { get; set; } = .6f;

    /// <summary>Seconds of an item's flight. This and the next three are values for its <see cref="FlyoutObject"/>.</summary>
    public float FlyTime { get; set; } = 1;
    public float Arc { get; set; }
    public Curve WayCurve { get; set; }
    public Curve SizeCurve { get; set; }

    /// <summary>Number of coin flights so far.</summary>
    int coinFlights;

    /// <summary>The number of the newest flight that has landed a coin. Only this one moves the counter.</summary>
    int countingFlight;

    /// <summary>Number of requests and coin flights that have not ended.</summary>
    int runsUnderWay;

    /// <summary>The one instance. Its panel is shown from the first use on.</summary>
    public static HubWorldFlyouts Instance
    {
        get
        {
            var panel = UIPanel.UIPanelService.GetPanel(UIPanelIds.RewardFlyoutPanel);
            if (panel.IsPanelClosed) UIPanel.UIPanelService.Show(UIPanelIds.RewardFlyoutPanel);
            return panel.Get<HubWorldFlyouts>()!;
        }
    }

    static PNL_HubWorld Hub => UIPanel.UIPanelService.GetPanel<PNL_HubWorld>(UIPanelIds.HubWorld);

    static PNL_Currency Bar => PNL_Currency.Instance;

    /// <summary>True while a request or a flight of coins is under way. An item that a caller sends by <see cref="Fly"/> doesn't count.</summary>
    public static bool AreUnderWay => UIPanel.UIPanelService.PanelIsLoaded(UIPanelIds.RewardFlyoutPanel)
        && UIPanel.UIPanelService.GetPanel(UIPanelIds.RewardFlyoutPanel).Get<HubWorldFlyouts>()!.runsUnderWay > 0;

    /// <summary>Shows the contents of a bundle in the middle of the screen, and flies them into the hub.</summary>
    public async Task ShowBundle(string productId, int previousCash)
    {
        var totals = RewardTotals.Of(productId, amount: 0); // a bundle has its own amounts
        EventManager.Fire(this, new RewardComesHomeEvent(productId, 1));
        using var shown = new Showing(this, totals);
        if (totals.Coins > 0) await SendCoins(shown, previousCash, totals.Coins, StoreCoinsStart.Position);
        // If there are more items than the largest layout holds, they come in several rounds.
        foreach (var round in totals.Items.Chunk(StoreLayouts.ConfigCount))
        {
            var layout = StoreLayouts.GetConfig(round.Length - 1);
            foreach (var (place, entry) in layout.Transforms.Zip(round))
            {
                shown.Add(SpawnItem(StoreLayouts.Object.ToWorld(place), layout.Scale), entry, showAmount: true);
                await Wait.Seconds(emitDelay);
            }
            await Wait.Seconds(ShowTime);
            await SendItems(shown);
        }
        await Task.WhenAll(shown.Flights);
    }

    /// <summary>Flies coins to their counter, which goes up with each coin that lands.</summary>
    public async Task ShowCoinFlyout(int previousCash, int gainedCash, Vector2 fromPosition)
    {
        using var counting = PNL_Currency.HoldCounters(lives: false);
        var coins = CoinTemplate.Object.Instantiate(Object).Get<ParticleSystem>()!;
        int flight = ++coinFlights;
        int count = Math.Max(1, (int)MathF.Round(coins.Rate.Constant));
        int arrived = 0;
        runsUnderWay++;
        try
        {
            coins.Object.Position = fromPosition;
            coins.Target = Bar.CoinsContainer;
            coins.OnArrived.Add(Land);
            for (int emitted = 0; emitted < count; emitted++)
            {
                coins.Emit(1);
                EventManager.Fire(this, new CoinAppearEvent());
                await Wait.Seconds(CoinInterval);
            }
            await Wait.Until(() => arrived == count || !coins.IsOn);
        }
        finally
        {
            coins.Object.Destroy();
            runsUnderWay--;
        }

        void Land()
        {
            arrived++;
            countingFlight = Math.Max(countingFlight, flight);
            if (countingFlight == flight)
                PNL_Currency.SetCurrencyAmount(PNL_Currency.Coins, previousCash + (int)Math.Round((double)gainedCash * arrived / count));
            coinFlyoutEndPFXSystem.Object.Position = Bar.CoinsContainer.Position;
            coinFlyoutEndPFXSystem.EmitBurst();
            Bar.PlayPressLabelAnim(PNL_Currency.Coins);
            Impact(new CoinHitEvent(arrived - 1));
        }
    }

    /// <summary>
    /// Flies an item, without its count, from where it stands to <paramref name="end"/>; by default to the counter of lives or to the play button.
    /// </summary>
    /// <param name="keep">True to switch the item off at the end, false to destroy it.</param>
    public async Task Fly(UI_RewardFlyout item, string itemID, bool keep = false, SceneObject? end = null)
    {
        bool isLives = UI_RewardFlyout.IsLives(itemID);
        item.SetUpWithNoQuantifier(itemID);
        item.TrailFX?.SetActive(true);
        EventManager.Fire(this, new RewardItemMoveEvent());
        end ??= isLives ? Bar.LivesContainer : Hub.ActivePlayButton;
        // The flight curves towards the middle of the screen, never off it.
        bool fliesUp = end.Position.Y > item.Object.Position.Y;
        bool isOnRight = (end.Position.X + item.Object.Position.X) / 2 > Object.Position.X;
        float bow = fliesUp == isOnRight ? Arc : -Arc;
        // Each item has its own emitter, so that a request ends with its own items only.
        var emitter = new FlyoutObject
        {
            StartTarget = item.Object,
            EndTarget = end,
            FlyTime = FlyTime,
            Arc = bow,
            PositionCurve = WayCurve,
            SizeCurve = SizeCurve,
        };
        emitter.Emit(new FlyoutObject.ParticleObject(item.Object) { StartScale = item.Object.Scale, DestroyOnEnd = !keep });
        await emitter.SpawnFlyoutObjects(1, customEmit: true);

        Impact(new RewardItemHitEvent());
        if (isLives)
        {
            Bar.ShowLandedLives();
            Bar.PlayLivesSquidgeAnim(playBurstFfx: true);
        }
        else Hub.PlayPlayButtonSquidgeAnimation(playItemBurstPFX: true);
    }

    /// <summary>A new item, for the caller to set up and to <see cref="Fly"/>.</summary>
    public UI_RewardFlyout SpawnItem(Vector2 position, float scale)
    {
        var item = ItemTemplate.Object.Instantiate(Object);
        (item.Position, item.LocalScale) = (position, new Vector2(scale));
        onItemSpawnedPFXSystem.BurstParticlesAtPosition(position);
        EventManager.Fire(this, new RewardItemAppearEvent());
        return item.Get<UI_RewardFlyout>()!;
    }

    async Task SendCoins(Showing shown, int previousCash, int gainedCash, Vector2 from)
    {
        PNL_Currency.SetCurrencyAmount(PNL_Currency.Coins, previousCash);
        shown.Flights.Add(ShowCoinFlyout(previousCash, gainedCash, from));
        await Wait.Seconds(coinsDelay);
    }

    async Task SendItems(Showing shown)
    {
        while (shown.Waiting.TryDequeue(out var next))
        {
            shown.Flights.Add(Fly(next.Item, next.Id));
            await Wait.Seconds(emitDelay);
        }
    }

    void Impact<T>(T cue) where T : struct
    {
        Service.TryGet<HapticService>()?.MediumImpact();
        EventManager.Fire(this, cue);
    }

    /// <summary>What one request has on the screen. The counters are held until it is disposed, which also removes items that have not flown.</summary>
    sealed class Showing : IDisposable
    {
        readonly HubWorldFlyouts flyouts;
        readonly IDisposable counters;

        public Showing(HubWorldFlyouts flyouts, RewardTotals totals)
        {
            this.flyouts = flyouts;
            flyouts.runsUnderWay++;
            counters = PNL_Currency.HoldCounters(currency: totals.Coins > 0, lives: totals.Items.Exists(entry => entry.IsLives));
        }

        public Queue<(UI_RewardFlyout Item, string Id)> Waiting { get; } = [];

        public List<Task> Flights { get; } = [];

        public void Add(UI_RewardFlyout item, RewardTotals.Entry entry, bool showAmount)
        {
            Waiting.Enqueue((item, entry.Id));
            if (!showAmount) item.SetUpWithNoQuantifier(entry.Id);
            else if (entry.IsTimed) item.SetUpTimed(entry.Id, TimedInfo.FromMinutes(entry.Amount));
            else item.SetUpAmount(entry.Id, entry.Amount);
        }

        public void Dispose()
        {
            flyouts.runsUnderWay--;
            foreach (var (item, _) in Waiting) item.Object.Destroy();
            counters.Dispose();
        }
    }
}
