namespace Lumavale.Framework;

/// <summary>Covers the screen while something loads.</summary>
public interface ILoadingTransitionService : IService
{
    /// <summary>Covers the screen, runs the work, and uncovers the screen again, also when the work fails. Completes as the uncovering begins.</summary>
    Task ShowLoadingTransition(
        Func<Task> loadTask, LoadingTransitionId transitionId, LoadingTransitionType type = LoadingTransitionType.Default);

    /// <summary>Covers the screen for a moment, without any work, and uncovers it again.</summary>
    Task ShowTransition(LoadingTransitionId transitionId, LoadingTransitionType type = LoadingTransitionType.Default);

    /// <summary>Uncovers a screen that was to stay covered. The two methods above uncover it by themselves.</summary>
    Task AllowTransitionFadeOut();
}
