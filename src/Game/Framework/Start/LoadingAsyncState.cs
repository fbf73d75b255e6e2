namespace Lumavale.Framework;

/// <summary>An <see cref="AsyncState"/> whose work can run behind a loading transition.</summary>
public sealed class LoadingAsyncState(
    string name, Func<Task> onEnterAsync, LoadingTransitionId loadingTransitionId, bool showLoadingTransition = true)
    : AsyncState(name, showLoadingTransition
        ? () => Service.Get<ILoadingTransitionService>().ShowLoadingTransition(onEnterAsync, loadingTransitionId)
        : onEnterAsync);
