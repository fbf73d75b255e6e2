namespace Lumavale.Outside.PlayFab;

/// <summary>The first place has the position 0.</summary>
public sealed record PlayerLeaderboardEntry
{
    public string PlayFabId { get; set; } = "";
    public string? DisplayName { get; set; }
    public int Position { get; set; }
    public int StatValue { get; set; }
    public PlayerProfile? Profile { get; set; }
}
