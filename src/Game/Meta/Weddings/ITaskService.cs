namespace Lumavale.Meta;

/// <summary>Tells which venue the player is at.</summary>
public interface ITaskService : IService
{
    bool HasCompletedCurrentTasks { get; }

    /// <summary>None after the last wedding.</summary>
    string? GetCurrentWeddingEnvironmentID();

    /// <summary>The same, but the last venue after the last wedding: the hub always has one to show.</summary>
    string GetCurrentVisualWeddingEnvironmentID();
}
