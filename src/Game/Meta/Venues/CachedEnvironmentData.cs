using Lumavale.Backend;

namespace Lumavale.Meta;

/// <summary>What can be known of a venue before the pictures of its scene are downloaded, read from the venue's template.</summary>
public sealed class CachedEnvironmentData(EnvironmentScene template)
{
    public string environmentID => template.EnvironmentID;
    public LocID environmentName => template.EnvironmentName;
    public Picture environmentCompleteIcon => template.EnvironmentCompleteIcon;
    public Picture environmentIncompleteIcon => template.EnvironmentEmptyIcon;
    public Task[] tasks => [.. template.DecorationItems.Select(item => item.Data)];

    internal EnvironmentScene Template => template;

    /// <summary>One task of a venue. Its methods ask about the current wedding of the signed-in player.</summary>
    public sealed record Task(int taskId, int starCost, int coinReward, LocID taskDisplayName, int[] taskDependencies)
    {
        public bool IsTaskComplete() => ServerService.User.CoreData.CompletedTasks.Contains(taskId);

        /// <summary>True when the task can be bought now, if the player has the stars.</summary>
        public bool IsOpen() => !IsTaskComplete() && AreTaskDependenciesComplete();

        public bool CanAffordTask() => ServerService.User.Currency.Stars >= starCost;

        public bool AreTaskDependenciesComplete() => taskDependencies.All(ServerService.User.CoreData.CompletedTasks.Contains);
    }
}
