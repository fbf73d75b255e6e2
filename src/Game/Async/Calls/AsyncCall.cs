using System.Runtime.ExceptionServices;
using System.Text.RegularExpressions;
using Lumavale.Backend;

namespace Lumavale.Async;

/// <summary>
/// The one way to run a call to the backend. It shows a loading screen, logs a failure, and returns or throws it as the caller wants.
/// <see cref="TryAllowRetry{T}"/> also repeats a call after an error that may be temporary: the first time by itself, then each time the player agrees.
/// Only one popup asks at a time; calls that fail meanwhile wait for its end and then try again without asking.
/// </summary>
public static class AsyncCall
{
    /// <summary>What the player sees during a call: nothing with <c>UnobtrusiveLoadingIcon</c>, just as with <c>None</c>.</summary>
    public enum LoadingScreenType { LoadingScreen, UnobtrusiveLoadingIcon, PurchaseBlocker, None }

    static readonly LocID saveErrorTitle = "Error_NotSaved", defaultErrorMessage = "Error_Connection";
    static readonly LocID diskFullMessage = "Storage_Full", contentLockedMessage = "Storage_ContentUnwritable";
    static readonly LocID retryButtonText = "Try_Again", closeButtonText = "Error_Dismiss";

    // RetryPolicy also repeats a call after any error that has an explanation.
    static readonly Regex[] allowRetryOnErrorRegex = [.. new[]
    {
        "test error", // what ./play --failing-call throws
        ".*(400|503).+ServiceUnavailable",
        "Unable to load asset bundle from",
        "Received no data in response",
        ".*504.+GatewayTimeout",
        "Failed to upload PlayFab entity file",
        "A task was canceled",
        "DownstreamServiceUnavailable",
        "DataUpdateRateExceeded",
        "EntityFileOperationPending",
        "InternalServerError",
        "The script called a PlayFab API, which returned an error",
        "Failed to download file",
        "EntityProfileVersionMismatch",
        "EntityTokenExpired",
        "APIClientRequestRateLimitExceeded",
        "403 Forbidden",
        "CloudScriptAzureFunctionsExecutionTimeLimitExceeded",
        "CloudScriptAzureFunctionsHTTPRequestError",
        "CloudScriptAzureFunctionsQueueRequestError",
        "CloudScriptAzureFunctionsEventHubRequestError",
        "CloudScriptAzureFunctionsReturnSizeExceeded",
    }.Select(pattern => new Regex(pattern, RegexOptions.IgnoreCase))];

    static readonly Dictionary<LoadingScreenType, int> loadScreenCount = [];

    /// <summary>Held while the error popup is open: it has one caller at a time.</summary>
    static readonly MainThreadLock retryPopupLock = new();

    /// <summary>How a call ended. The <see cref="Async.AsyncResult{TResult}"/> outside this class is a value that arrives later.</summary>
    public readonly record struct AsyncResult(Exception? Error)
    {
        public bool Successful => Error == null;
    }

    /// <inheritdoc cref="AsyncResult"/>
    public readonly record struct AsyncResult<T>(T? Result, Exception? Error)
    {
        public bool Successful => Error == null;
    }

    /// <summary>Waits for a call that is under way and can't be repeated.</summary>
    /// <param name="showErrorPopupOnFail">True to tell the player about a failure, and to go on only when the popup is closed.</param>
    public static async Task<AsyncResult<T>> Try<T>(
        Task<T> task, bool showErrorPopupOnFail = true, LoadingScreenType loadingScreenType = LoadingScreenType.UnobtrusiveLoadingIcon,
        bool rethrowException = true)
    {
        ShowLoadingScreen(loadingScreenType);
        try
        {
            try { return new AsyncResult<T>(await task, null); }
            finally { HideLoadingScreen(loadingScreenType); }
        }
        catch (Exception error)
        {
            EngineLog.Error($"ERROR POPUP - {error}");
            if (showErrorPopupOnFail)
            {
                // The caller must get this error, not one of the popup.
                try { await ShowErrorPopup(Explain(error) ?? defaultErrorMessage); }
                catch (Exception other) { EngineLog.Exception(other, "Showing an error"); }
            }
            if (rethrowException) throw;
            return new AsyncResult<T>(default, error);
        }
    }

    /// <inheritdoc cref="Try{T}"/>
    public static async Task<AsyncResult> Try(
        Task task, bool showErrorPopupOnFail = true, LoadingScreenType loadingScreenType = LoadingScreenType.UnobtrusiveLoadingIcon,
        bool rethrowException = true) =>
        new((await Try(WithValue(() => task), showErrorPopupOnFail, loadingScreenType, rethrowException)).Error);

    /// <summary>Runs a call that may be repeated.</summary>
    /// <param name="saveTask">Makes the call anew for each attempt. An attempt whose answer was lost may have been carried out, so whatever grants or
    /// spends must send an id from <see cref="RequestIds"/>.</param>
    /// <param name="errorTitle">Not shown: the popup has the same title for all such calls.</param>
    /// <param name="errorMessage">What the popup says; null for the usual message.</param>
    /// <param name="allowCancel">True when the player may give up. The call then ends with the error of the last attempt.</param>
    /// <param name="catchAllErrors">True to repeat after any error, not only after those that may be temporary.</param>
    public static async Task<AsyncResult<T>> TryAllowRetry<T>(
        Func<Task<T>> saveTask, LocID? errorTitle, LocID? errorMessage,
        LoadingScreenType loadingScreenType = LoadingScreenType.UnobtrusiveLoadingIcon, bool allowCancel = false,
        bool rethrowException = true, bool catchAllErrors = false)
    {
        ShowLoadingScreen(loadingScreenType);
        try
        {
            var policy = GetRetryPolicy<T>(loadingScreenType, errorMessage, allowCancel, catchAllErrors);
            return new AsyncResult<T>(await policy.Call(RequestIds.Keep(saveTask)), null);
        }
        catch (Exception error)
        {
            EngineLog.Exception(error, "TryAllowRetry failed");
            if (rethrowException) throw;
            return new AsyncResult<T>(default, error);
        }
    }

    /// <inheritdoc cref="TryAllowRetry{T}"/>
    public static async Task<AsyncResult> TryAllowRetry(
        Func<Task> saveTask, LocID? errorTitle, LocID? errorMessage,
        LoadingScreenType loadingScreenType = LoadingScreenType.UnobtrusiveLoadingIcon, bool allowCancel = false,
        bool rethrowException = true, bool catchAllErrors = false)
    {
        var result = await TryAllowRetry(
            () => WithValue(saveTask), errorTitle, errorMessage, loadingScreenType, allowCancel, rethrowException, catchAllErrors);
        return new AsyncResult(result.Error);
    }

    /// <summary>Runs several calls side by side, each with attempts of its own. The first that fails ends the wait; the others go on.</summary>
    /// <inheritdoc cref="TryAllowRetry{T}"/>
    public static async Task<AsyncResult> TryAllowRetry(
        IEnumerable<Func<Task>> saveTasks, LocID? errorTitle, LocID? errorMessage,
        LoadingScreenType loadingScreenType = LoadingScreenType.UnobtrusiveLoadingIcon, bool allowCancel = false,
        bool rethrowException = true, bool catchAllErrors = false)
    {
        var running = saveTasks
            .Select(task => TryAllowRetry(task, errorTitle, errorMessage, loadingScreenType, allowCancel, rethrowException: false, catchAllErrors)).ToList();
        while (running.Count > 0)
        {
            var done = await Task.WhenAny(running);
            running.Remove(done);
            if ((await done).Error is not { } error) continue;
            if (rethrowException) ExceptionDispatchInfo.Throw(error);
            return new AsyncResult(error);
        }
        return default;
    }

    /// <summary><see cref="TryAllowRetry{T}"/> with the messages for progress that could not be saved.</summary>
    public static Task<AsyncResult> TrySaveProgress(
        Func<Task> saveTask, LoadingScreenType loadingScreenType = LoadingScreenType.UnobtrusiveLoadingIcon, bool allowCancel = false,
        bool rethrowException = true) =>
        TryAllowRetry(saveTask, saveErrorTitle, defaultErrorMessage, loadingScreenType, allowCancel, rethrowException);

    /// <inheritdoc cref="TrySaveProgress(Func{Task}, LoadingScreenType, bool, bool)"/>
    public static Task<AsyncResult> TrySaveProgress(
        IEnumerable<Func<Task>> saveTasks, LoadingScreenType loadingScreenType = LoadingScreenType.UnobtrusiveLoadingIcon,
        bool allowCancel = false, bool rethrowException = true) =>
        TryAllowRetry(saveTasks, saveErrorTitle, defaultErrorMessage, loadingScreenType, allowCancel, rethrowException);

    /// <summary>Waits for work that is under way. The loading screen is shown only if the work isn't done yet.</summary>
    public static async Task Behind(LoadingScreenType loadingScreenType, Task task)
    {
        bool isUnderWay = !task.IsCompleted;
        if (isUnderWay) ShowLoadingScreen(loadingScreenType);
        try { await task; }
        finally
        {
            if (isUnderWay) HideLoadingScreen(loadingScreenType);
        }
    }

    /// <summary>Shows a loading screen, which stays until it was hidden as often as it was shown. If there is none, the call goes on without it.</summary>
    public static void ShowLoadingScreen(LoadingScreenType loadingScreenType)
    {
        if (Service.TryGet<IUIPanelService>() is not { } panels) return;
        loadScreenCount.AddOrAddToValue(loadingScreenType, 1);
        Guard.Run(() =>
        {
            if (loadingScreenType == LoadingScreenType.PurchaseBlocker) Service.Get<IServerService>().ShowPurchaseBlocker();
            else if (loadingScreenType == LoadingScreenType.LoadingScreen) panels.Show(UIPanelIds.Loading);
        }, nameof(ShowLoadingScreen));
    }

    public static void HideLoadingScreen(LoadingScreenType loadingScreenType)
    {
        if (Service.TryGet<IUIPanelService>() is not { } panels) return;
        int count = loadScreenCount.GetValueOrDefault(loadingScreenType);
        loadScreenCount[loadingScreenType] = Math.Max(count - 1, 0);
        Guard.Run(() =>
        {
            // The purchase blocker keeps its own count, which other code uses, too. So it is hidden exactly as often as it was shown from here.
            if (loadingScreenType == LoadingScreenType.PurchaseBlocker && count > 0) Service.Get<IServerService>().HidePurchaseBlocker();
            else if (loadingScreenType == LoadingScreenType.LoadingScreen && count <= 1) panels.Hide(UIPanelIds.Loading);
        }, nameof(HideLoadingScreen));
    }

    /// <summary>Tells the player about an error and waits until the popup is closed.</summary>
    public static async Task<string> ShowErrorPopup(LocSubstring message, LocID? buttonText = null)
    {
        using (await retryPopupLock.Lock("Failure, show error popup")) return await ShowPopup(message, buttonText ?? closeButtonText, allowCancel: false);
    }

    static RetryPolicy<T> GetRetryPolicy<T>(LoadingScreenType loadingScreenType, LocID? errorMessage, bool allowCancel, bool catchAllErrors)
    {
        var policy = new RetryPolicy<T>()
            .RetryOnErrorRegexMatch(allowRetryOnErrorRegex)
            .WithRetryDelay(TimeSpan.FromMilliseconds(200))
            .AfterAttempt(() => HideLoadingScreen(loadingScreenType))
            .BeforeRetry(async (retryCount, error) =>
            {
                if (retryCount == 0) EngineLog.Warning($"AUTO-Retry first attempt after failure: {error}");
                else if (!await ShowRetryPopup(error, errorMessage, allowCancel)) return RetryOperation.DontRetryThrowException;
                ShowLoadingScreen(loadingScreenType);
                return RetryOperation.Retry;
            });
        return catchAllErrors ? policy.HandleAllExceptions() : policy;
    }

    static LocID? Explain(Exception? error) => error switch
    {
        null => null,
        _ when DataFolder.IsFull(error) => diskFullMessage,
        _ when DataFolder.IsLocked(error) => contentLockedMessage, // a download can't be written; unsaved progress has its own explanation
        _ => (error as IExplainedError)?.Explanation,
    };

    /// <summary>True to try again. While another popup is open, this only waits for its end and returns true, whatever the player chose there.</summary>
    static async Task<bool> ShowRetryPopup(Exception? error, LocID? errorMessage, bool allowCancel)
    {
        var message = Explain(error) ?? errorMessage ?? defaultErrorMessage;
        var remedy = (error as IExplainedError)?.Remedy;
        bool wasOpen = retryPopupLock.LockActive;
        using (await retryPopupLock.Lock("Retry Failure, show retry popup"))
        {
            if (wasOpen) return true;
            string answer = await ShowPopup(message, retryButtonText, allowCancel, remedy);
            // A popup that the game itself has closed answers "Cancel", too, even where the player couldn't choose that.
            return answer != "Cancel" || !allowCancel;
        }
    }

    static async Task<string> ShowPopup(LocSubstring message, LocID buttonText, bool allowCancel, Remedy? remedy = null)
    {
        // The first calls of the game can fail before there is any panel.
        var panels = await ServiceProvider.OnInitialisedAsync<IUIPanelService>();
        var popup = (IErrorRetryPopup)panels.GetPanel(UIPanelIds.Error);
        popup.ToggleCancelAvailable(allowCancel).SetButtonText(buttonText).OfferRemedy(remedy).SetError(message);
        return await popup.ShowPopupAsync(clearQueue: true);
    }

    [BeforeFirstScene]
    static void Init() => loadScreenCount.Clear();

    static async Task<bool> WithValue(Func<Task> work)
    {
        await work();
        return true;
    }
}
