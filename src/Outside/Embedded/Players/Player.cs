using Lumavale.Outside.PlayFab;

namespace Lumavale.Outside.Embedded;

/// <summary>The stored data of a player. The JSON in the database uses the names of these members.</summary>
public sealed class Player
{
    public string Id { get; set; } = "";
    public DateTime Created { get; set; }
    public string? FacebookId { get; set; }
    public string? DisplayName { get; set; }
    public string? Email { get; set; }
    public string? PushToken { get; set; }

    /// <summary>Saved values by key, the core record among them.</summary>
    public Dictionary<string, JsonNode?> Objects { get; set; } = [];

    /// <summary>JSON text by key.</summary>
    public Dictionary<string, string> Data { get; set; } = [];

    public Dictionary<string, int> Balances { get; set; } = [];
    public List<ItemInstance> Items { get; set; } = [];
    public Dictionary<string, StatisticValue> Statistics { get; set; } = [];

    /// <summary>How far everything that is paid only once has been paid, by its name. No client can write here.</summary>
    public Dictionary<string, PaidUpTo> Paid { get; set; } = [];

    /// <summary>Number of items ever made for the player. Each takes its id from it.</summary>
    public int InstancesMade { get; set; }

    public static EntityKey EntityOf(string playerId) => new(Transaction.IdOf($"entity {playerId}"), "title_player_account");

    /// <summary>The steps of one round that have been paid: all up to <paramref name="Step"/>.</summary>
    public sealed record PaidUpTo(string Round, int Step);
}
