/*
 * Lists kinds of notifications as plain strings, which must equal a queued notifId exactly: for a
 * ScheduledDebugNotification that the queue lacks, UpdateScheduledNotifications schedules a
 * general "Play" text instead.
 */
namespace Lumavale.Meta;

public static class NotificationConsts
{
    /// <summary>The kinds that a developer can try out.</summary>
    public static readonly string[] AllNotificationIds =
    [
        "morning_push", "night_push", "return_one_day", "return_two_day", "return_three_day", "return_one_month",
        "next_venue_ready", "venue_one_task_left", "venue_one_task_completable", "cascade_start", "cascade_halfway", "cascade_endingsoon",
        "dailyrush_endingsoon", "dailyrush_completemore",
        "versusevent_cooldownover", "versusevent_duelendingsoon", "versusevent_overtaken", "versusevent_startingsoon",
    ];
}
