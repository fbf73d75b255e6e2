namespace Lumavale.Meta;

/// <summary>The tasks of the weddings, as the floors below see them.</summary>
public interface ITaskService : IService
{
    /// <summary>All tasks of the current wedding are done.</summary>
    bool HasCompletedCurrentTasks();
}
