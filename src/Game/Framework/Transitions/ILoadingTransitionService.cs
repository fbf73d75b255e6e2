namespace Lumavale.Framework;

/// <summary>Covers the screen while something loads.</summary>
public interface ILoadingTransitionService : IService
{
    /// <summary>Runs the work behind the transition, and ends when the screen may be uncovered. Work that fails uncovers it too.</summary>
    Task ShowLoadingTransition(
        Func<Task> loadTask, LoadingTransitionId transitionId, LoadingTransitionType type = LoadingTransitionType.Default);

    /// <summary>The same without any work: what the caller does next happens under the cover.</summary>
    Task ShowTransition(LoadingTransitionId transitionId, LoadingTransitionType type = LoadingTransitionType.Default);

    /// <summary>Lets whatever covers the screen go.</summary>
    Task AllowTransitionFadeOut();
}
