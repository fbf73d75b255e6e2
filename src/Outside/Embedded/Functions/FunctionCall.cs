namespace Lumavale.Outside.Embedded;

/// <summary>One run of a function. The function only changes the player; the answer gets the changes by itself.</summary>
sealed class FunctionCall(Request request, Fields arguments)
{
    readonly Changes changes = new(request.Player.Stored);

    public Transaction Backend => request.Backend;
    public Fields Arguments => arguments;
    public PlayerState Player => request.Player;
    public Inventory Inventory => Player.Inventory;

    /// <summary>The function's own members of the answer. "APICalls" is the number of further calls that it made, which is always 0.</summary>
    public JsonObject Result { get; } = new() { ["APICalls"] = 0 };

    /// <summary>Further values for the game's updaters, by their keys.</summary>
    public JsonObject Updates { get; } = [];

    public void RequireDeveloper()
    {
        if (!Player.IsDeveloper) throw Refusal.NotYours("Only developers may do that");
    }

    /// <summary>Gives an item or a currency. Only developers are given what the store sells.</summary>
    public void Give(string id, int amount = 1)
    {
        if (Backend.Title.Find(id)?.VirtualCurrencyPrices?.ContainsKey(Title.RealMoney) == true) RequireDeveloper();
        Inventory.Give(id, amount);
    }

    /// <summary>Gives all rewards that this argument lists, if it is there.</summary>
    public void GiveRewards(string argument)
    {
        foreach (var line in arguments.Object(argument).Objects("Rewards")) Give(line.Name("ItemID"), line.Amount("Amount"));
    }

    public JsonObject Answer(bool tellsChanges)
    {
        if (!tellsChanges) return Result;
        var data = new JsonObject();
        foreach (string key in Player.UsedRecords) data[key] = Player.Stored.Objects[key]!.DeepClone();
        changes.WriteTo(data);
        foreach (var (key, value) in Updates) data[key] = value?.DeepClone();
        if (data.Count > 0) Result["CommonResponseData"] = data;
        return Result;
    }
}
