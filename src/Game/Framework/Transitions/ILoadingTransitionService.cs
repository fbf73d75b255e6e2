namespace Lumavale.Framework;

/// <summary>Covers the screen while something loads.</summary>
public interface ILoadingTransitionService : IService
{
    /// <summary>Runs the work while the screen is covered, and completes when the screen may be uncovered. Work that fails uncovers it, too.</summary>
    Task ShowLoadingTransition(
        Func<Task> loadTask, LoadingTransitionId transitionId, LoadingTransitionType type = LoadingTransitionType.Default);

    /// <summary>Covers the screen without any work: what the caller does next happens under the cover.</summary>
    Task ShowTransition(LoadingTransitionId transitionId, LoadingTransitionType type = LoadingTransitionType.Default);

    /// <summary>Lets the cover fade out, so that the screen can be seen again.</summary>
    Task AllowTransitionFadeOut();
}
