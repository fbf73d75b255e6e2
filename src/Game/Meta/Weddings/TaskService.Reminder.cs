namespace Lumavale.Meta;

public sealed partial class TaskService
{
    /// <summary>Adds at most one notification, about what waits at the venue.</summary>
    void Event_OnPushNotificationBuilderListRequested(object sender, NotificationEvents.NotificationBuilderRequest request)
    {
        var tasks = GetCurrentWeddingDecorationItemsTemplate();
        if (tasks.Count == 0) return;
        var open = tasks.Where(task => !task.IsTaskComplete()).ToList();
        if (open.Count == 0 && GetNextWeddingEnvironmentID() != null) request.Add("next_venue_ready", AfterLunch(0), "Notification_NextWedding");
        else if (open.Count == 1) request.Add("venue_one_task_left", AfterLunch(15), "Notification_LastTask");
        else if (open.Exists(task => task.CanAffordTask())) request.Add("venue_one_task_completable", AfterLunch(15), "Notification_EnoughStars");

        static DateTime AfterLunch(int minutes) => PushNotificationService.GetTimeOfTargetTime(
            PushNotificationService.LocalNow, _targetHour: 13, minutes, _minimalRequiredHoursUntil: 3);
    }
}
