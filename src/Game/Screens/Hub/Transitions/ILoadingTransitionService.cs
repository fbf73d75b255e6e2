namespace Lumavale.Screens.Hub;

/// <summary>Covers the screen while something loads.</summary>
public interface ILoadingTransitionService : IService
{
    /// <summary>Runs the work behind the transition and ends with it.</summary>
    Task ShowLoadingTransition(
        Func<Task> loadTask, LoadingTransitionId transitionId, LoadingTransitionType type = LoadingTransitionType.Default);
}
