using System.Text.Json.Nodes;

namespace Lumavale.Backend;

/// <summary>Gives the game the published documents that come with it, and a player who has just begun.</summary>
public sealed class ServerService : IServerService, IServiceStandard, IServicePriority
{
    Dictionary<string, JsonNode?> titleData = [];
    int shownPurchaseBlockerCount;

    public IQVUser User { get; } = new NewPlayer();

    public int ServicePriority => 1;

    public void InitEssentials()
    {
        titleData = Assets.Load<TitleData>("backend/title-data").Entries.ToDictionary(entry => entry.Key, entry => JsonNode.Parse(entry.Value));
        DeltaConfigService.GetDataFunc += key =>
            DeltaConfigService.UseStagingData && titleData.GetValueOrDefault("DeltaConfigStaging") is { } staging ? staging : titleData.GetValueOrDefault(key);
        if (titleData.GetValueOrDefault("ServerSettings") is { } settings) JsonHelper.Populate(settings, QVServerSettings.Settings);
    }

    public void InitFinal() { }

    public void ShowPurchaseBlocker()
    {
        if (++shownPurchaseBlockerCount == 1) Service.Get<IUIPanelService>().Show(UIPanelIds.PurchaseBlocker);
    }

    public void HidePurchaseBlocker()
    {
        if (--shownPurchaseBlockerCount == 0) Service.Get<IUIPanelService>().Hide(UIPanelIds.PurchaseBlocker);
        if (shownPurchaseBlockerCount >= 0) return;
        EngineLog.Error("Loading hidden too many times!");
        shownPurchaseBlockerCount = 0;
    }

    sealed class NewPlayer : IQVUser
    {
        readonly Dictionary<string, int> currencies = [];

        public int CurrentMatch3Level { get; private set; } = 1;
        public int CurrentWeddingId => 0;
        public int CurrentStreak => 0;
        public SecondaryCoreData SecondaryCoreData { get; } = new();

        public int GetCurrencyAmount(string code) => currencies.GetValueOrDefault(code);

        public Task Debug_SetVirtualCurrencyAsync(string code, int amount)
        {
            currencies[code] = amount;
            return Task.CompletedTask;
        }

        public Task Debug_SetMatch3LevelAsync(int level)
        {
            CurrentMatch3Level = level;
            return Task.CompletedTask;
        }
    }
}
