using Lumavale.Engine;
using Lumavale.Outside;
using Lumavale.Outside.Notifications;

namespace Lumavale;

/// <summary>
/// Options for the outside services, such as a bad connection or another date: <c>./play --delay 40 --fault LostAfter:CompleteLevel:2 --clock
/// 2026-03-03T09:00</c>
/// </summary>
static class OutsideOptions
{
    [Option("Starts the clock of the backend and the other outside services at this time, in UTC: 2026-03-03T09:00")]
    internal static DateTimeOffset? Clock = null;

    [Option("Number of frames that an outside service takes to answer")]
    internal static int Delay = 1;

    [Option("Makes calls to outside services fail: KIND[:CALL[:TIMES|always]], several with commas between them. "
        + "KIND is Refused, LostBefore, LostAfter, Late, Doubled, TicketExpired, Outage or Hangs")]
    internal static PlannedFault[] Fault = [];

    [Option("Starts the game as if the player had opened it by a notification of this kind: morning_push")]
    internal static string? Notification = null;

    [Option("Shows the notification that is due, and starts the game only if the player clicks it. The desktop's timer uses this")]
    internal static bool Remind = false;

    static Desktop Desktop
    {
        get
        {
            string host = Environment.ProcessPath!;
            string[] program = Path.GetFileNameWithoutExtension(host) == "dotnet" ? [host, typeof(Program).Assembly.Location] : [host];
            return new Desktop([.. program, "--remind", "--data", DataFolder.Path]);
        }
    }

    /// <summary>Shows the notification that is due; true when the player clicks it. Waits for as long as the desktop shows it, and is called before the engine starts.</summary>
    public static bool IsOpenedByReminder()
    {
        LocalNotificationCentre.Desktop = Desktop;
        Notification = LocalNotificationCentre.Remind()?.Data;
        return Notification != null;
    }

    /// <summary>Called before the first scene, which logs in.</summary>
    public static void Apply(bool hasWindow)
    {
        LocalNotificationCentre.Desktop = hasWindow ? Desktop : null;
        // The time counts as it was written. Without an offset it was read as local time.
        if (Clock is { } time) OutsideWorld.UtcNow = DateTime.SpecifyKind(time.DateTime, DateTimeKind.Utc);
        if (Program.Offscreen) OutsideWorld.Seed = Program.Seed;
        if (Notification != null) LocalNotificationCentre.Current.Open(Notification);
        OutsideWorld.DelayFrames = Delay;
        foreach (var plan in Fault) OutsideWorld.Fail(plan.Fault, plan.On, plan.Times);
    }
}
