namespace Lumavale.Outside.PlayFab;

public sealed record ModifyUserVirtualCurrencyResult
{
    public string? PlayFabId { get; set; }
    public string VirtualCurrency { get; set; } = "";
    public int Balance { get; set; }
    public int BalanceChange { get; set; }
}
