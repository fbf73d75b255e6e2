namespace Lumavale.Outside.Embedded;

/// <summary>Items, profile and account.</summary>
static class PlayerFunctions
{
    [Function]
    static void ConsumeItems(FunctionCall call)
    {
        foreach (var line in call.Arguments.Objects("items").Where(line => line.Number("Count") > 0))
            call.Inventory.Use(call.Inventory.Instance(line.Name("InstanceID")), line.Number("Count"));
    }

    /// <summary>Looks the id up first, because <see cref="FunctionCall.Give"/> would also take a currency.</summary>
    [Function]
    static void GrantItemDirectly(FunctionCall call) => call.Give(call.Backend.Title.Item(call.Arguments.Name("ItemId")).ItemId);

    [Function]
    static void UpdatePlayerProfile(FunctionCall call)
    {
        call.Player.Rename(call.Arguments.Text("AvatarName"));
        call.Player.SetStatistic(PlayerState.AvatarStatistic, call.Arguments.Amount("AvatarCombinedData"));
    }

    /// <summary>Keeps the account with its logins, its name and a developer's rights.</summary>
    [Function(TellsChanges = false)]
    static void ClearSaveData(FunctionCall call)
    {
        var player = call.Player.Stored;
        player.Objects = [];
        player.Data = [];
        player.Items = [];
        player.Paid = [];
        player.Balances = new(call.Backend.Title.StartingBalances);
        player.Statistics = player.Statistics.Where(entry => entry.Key == PlayerState.DeveloperStatistic).ToDictionary();
        call.Backend.Players.DeleteScoresAndFiles(player.Id);
    }

    [Function(TellsChanges = false)]
    static void DeleteAccount(FunctionCall call) => call.Backend.Players.Delete(call.Player.Stored.Id);
}
