using Lumavale.Backend;
using Lumavale.LevelFlow;
using Lumavale.Match3;

namespace Lumavale.Meta;

// Repairs the player's record while the game starts, without waiting for the backend's answers.
public sealed partial class TaskService
{
    static readonly LocID repairErrorTitle = "Error_Title", repairErrorMessage = "Error_WeddingNotUpdated";

    public bool enableStarRetroactiveUpdate { get; set; } = true;
    public bool enableWeddingMerge { get; set; } = true;
    public bool enableMergeTelemetry { get; set; } = true;

    /// <summary>If another venue has replaced the one of the player's wedding, its tasks begin anew.</summary>
    void MergeWedding()
    {
        string oldName = Record.WeddingName;
        if (GetCurrentWeddingEnvironmentID() is not { } expected || string.IsNullOrEmpty(oldName) || oldName == expected) return;
        Record.CompletedTasks = [];
        Record.WeddingName = expected;
        Repair(user => user.SaveCoreDataAsync("Wedding AB Merge", onlySaveIfChanged: true));
        EngineLog.Info("Updating wedding from AB merge!");
        Report("Wedding_Merged", new() { ["oldWeddingName"] = oldName, ["expectedWeddingName"] = expected, ["weddingId"] = Record.WeddingId });
    }

    /// <summary>Gives missing stars back. Stars come only from levels and go only into tasks, so it is known how many the player must have.</summary>
    void CheckStars()
    {
        int spentOnEarlierWeddings = Settings.Environments.Take(Record.WeddingId)
            .Sum(venue => Environments.GetEnvironmentSceneInfo(venue.EnvironmentID).tasks.Sum(task => task.starCost));
        int spentOnThisWedding = GetCurrentWeddingDecorationItemsTemplate().Where(task => task.IsTaskComplete()).Sum(task => task.starCost);
        int spent = spentOnEarlierWeddings + spentOnThisWedding;
        int gained = StarsOfLevelsWon();
        int expected = gained - spent;
        int current = ServerService.User.Currency.Stars;
        if (current >= expected) return;

        var request = new UpdateStars.Request { starSpend = spent, starGain = gained, starExpected = expected, starCurrent = current };
        Repair(user => user.RunCommonServerScript(request));
        EngineLog.Info("Invalid star count, updating data...");
        Report("Wedding_Merged_Stars", new()
        {
            ["expectedStars"] = expected,
            ["currentStars"] = current,
            ["match3Level"] = Record.Match3Level,
            ["totalSpend"] = spent,
            ["totalGain"] = gained,
        });
    }

    static int StarsOfLevelsWon()
    {
        var settings = (Match3Settings)Service.Get<IMatch3Service>().settings;
        return Service.Get<GameSpecificMatch3LevelService>().CurrentLevelTrack.Levels.Take(Record.Match3Level - 1)
            .Sum(level => settings.GetDifficultySettings(level.Difficulty).GainedStars);
    }

    static void Repair(Func<User, Task> call)
    {
        var user = ServerService.User;
        AsyncCall.TryAllowRetry(() => call(user), repairErrorTitle, repairErrorMessage, AsyncCall.LoadingScreenType.None)
            .Forget("Repairing the player's record");
    }

    void Report(string name, Dictionary<string, object?> data)
    {
        if (enableMergeTelemetry) Service.Get<ServerService>().WriteTelemetryEvent(data, name);
    }
}
