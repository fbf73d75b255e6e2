namespace Lumavale.Outside.Embedded;

/// <summary>Changes that developers make to their own player.</summary>
static class DebugFunctions
{
    const int MostTasks = 1000;

    [Function(IsForDevelopers = true)]
    static void SaveCoreData(FunctionCall call)
    {
        var given = SavedRecords.Complete(CoreRecord.Key, Fields.Parse(call.Arguments.Text("coreDataJSON"), "coreDataJSON").Json, CoreRecord.Defaults);
        var core = call.Player.Core.Json;
        core.Clear(); // filled anew, not replaced: the player is saved with this very object
        foreach (var (name, value) in given) core[name] = value?.DeepClone();
    }

    [Function(IsForDevelopers = true)]
    static void SetCurrentWedding(FunctionCall call) => call.Player.Core.BeginWedding(call.Arguments.Amount("WeddingID"));

    /// <summary>The tasks of a wedding are numbered from 1.</summary>
    [Function(IsForDevelopers = true)]
    static void SetCurrentTask(FunctionCall call)
    {
        int done = call.Arguments.Amount("TaskNumber");
        if (done > MostTasks) throw new Refusal("No wedding has that many tasks");
        call.Player.Core.CompletedTasks = [.. Enumerable.Range(1, done).Select(id => (long)id)];
    }

    [Function(IsForDevelopers = true)]
    static void UnlockAllBoosters(FunctionCall call)
    {
        foreach (string booster in CoreRecord.FlaggedBoosters) call.Player.Core.Unlock(booster);
    }

    [Function(IsForDevelopers = true)]
    static void SetCurrency(FunctionCall call) => call.Inventory.SetBalance(call.Arguments.Name("currencyCode"), call.Arguments.Amount("newAmount"));

    [Function(IsForDevelopers = true)]
    static void RevokeItems(FunctionCall call)
    {
        foreach (string id in call.Arguments.Names("itemInstanceIds").Distinct()) call.Inventory.Remove(call.Inventory.Instance(id));
    }

    [Function(IsForDevelopers = true, TellsChanges = false)]
    static void SetStatistic(FunctionCall call) => call.Player.SetStatistic(call.Arguments.Name("statisticKey"), call.Arguments.Number("value"));

    /// <summary>While the title is in development, every player is a developer. A flagged one remains a developer afterwards.</summary>
    [Function(IsForDevelopers = true, TellsChanges = false)]
    static void FlagUserAsDev(FunctionCall call) => call.Player.SetStatistic(PlayerState.DeveloperStatistic, 1);
}
