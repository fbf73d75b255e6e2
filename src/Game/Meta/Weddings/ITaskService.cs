namespace Lumavale.Meta;

/// <summary>Tells which venue the player is at.</summary>
public interface ITaskService : IService
{
    bool HasCompletedCurrentTasks { get; }

    /// <summary>Null after the last wedding.</summary>
    string? GetCurrentWeddingEnvironmentID();

    /// <summary>
    /// Like <see cref="GetCurrentWeddingEnvironmentID"/>, but after the last wedding it is the last venue, so that the hub always has one to show.
    /// </summary>
    string GetCurrentVisualWeddingEnvironmentID();
}
