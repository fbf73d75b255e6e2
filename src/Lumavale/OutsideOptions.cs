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
    [Option("The time, in UTC, at which the backend and the other outside services start: 2026-03-03T09:00")]
    internal static DateTimeOffset? Clock = null;

    [Option("How many frames an outside service takes to answer")]
    internal static int Delay = 1;

    [Option("Lets calls to outside services fail: KIND[:CALL[:TIMES|always]], several with commas. Refused, LostBefore, LostAfter, Late, Doubled, TicketExpired, Outage, Hangs")]
    internal static PlannedFault[] Fault = [];

    [Option("Starts the game as if a notification of this kind had opened it: morning_push")]
    internal static string? Notification = null;

    [Option("For the desktop's timer: shows the notification that is due, and starts the game only if that is clicked")]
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
        return (Notification = LocalNotificationCentre.Remind()?.Data) != null;
    }

    /// <summary>Called before the first scene, which logs in.</summary>
    public static void Apply(bool hasWindow)
    {
        LocalNotificationCentre.Desktop = hasWindow ? Desktop : null;
        if (Clock is { } time) OutsideWorld.UtcNow = DateTime.SpecifyKind(time.DateTime, DateTimeKind.Utc);
        if (Program.Offscreen) OutsideWorld.Seed = Program.Seed;
        if (Notification != null) LocalNotificationCentre.Current.Open(Notification);
        OutsideWorld.DelayFrames = Delay;
        foreach (var plan in Fault) OutsideWorld.Fail(plan.Fault, plan.On, plan.Times);
    }
}
