namespace Lumavale.Outside.PlayFab;

/// <summary>The data that came with a login, as it was at that moment.</summary>
public sealed record PlayerCombinedInfo
{
    public UserAccountInfo? AccountInfo { get; set; }
    public PlayerProfile? PlayerProfile { get; set; }
    public Dictionary<string, string> TitleData { get; set; } = [];
    public Dictionary<string, UserDataRecord> UserData { get; set; } = [];
    public List<StatisticValue> PlayerStatistics { get; set; } = [];
    public List<ItemInstance> UserInventory { get; set; } = [];
    public Dictionary<string, int> UserVirtualCurrency { get; set; } = [];
}
