using Lumavale.Backend;
using Lumavale.Services;

namespace Lumavale.Meta;

/// <summary>Tells analytics at which venue the player is, and when a wedding that counts as a milestone is finished.</summary>
static class WeddingAnalytics
{
    [AfterFirstScene]
    static void Init()
    {
        QVAnalyticsService.OnFillDefaultParameters += (parameters, _) =>
        {
            if (ServerService.UserLoggedIn && CoreAnalyticsEvents.Started<TaskService>() is { } tasks)
                parameters.Offer("currentScene", tasks.GetCurrentWeddingEnvironmentID() ?? "Unknown");
        };
        EventManager.Listen<TaskCompleteEvent>((_, task) =>
        {
            if (!task.IsFinalTask || !MilestoneTokens.Instance!.Weddings.TryGetValue(task.WeddingIndex, out string? token)) return;
            var analytics = Service.TryGet<QVAnalyticsService>();
            analytics?.FireAdjustEvent(token);
            analytics?.FireFirebaseEvent($"wedding{task.WeddingIndex}Complete");
        });
    }
}
