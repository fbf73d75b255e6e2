using System.ComponentModel;
using System.Diagnostics;

namespace Lumavale.Outside.Notifications;

/// <summary>
/// What the machine offers for notifications: <c>notify-send</c> shows one, <c>systemd-run</c> sets a timer. Nothing happens where the program is missing.
/// </summary>
/// <param name="reminder">The program, with its arguments, that a timer starts.</param>
public class Desktop(string[] reminder)
{
    /// <summary>Waits until the notification is gone; true when the player has clicked it.</summary>
    public bool Show(Notification notification)
    {
        string[] message = [.. notification.Attachment is { } picture ? (string[])["--icon", picture] : [], "--", "Lumavale", notification.Text];
        if (Run("notify-send", ["--action=default=Lumavale", .. message]) is { } action) return action == "default";
        Run("notify-send", message); // older versions know no actions
        return false;
    }

    /// <summary>Sets a timer for the first whole second after this time. It ends with the user's session.</summary>
    public void WakeAt(DateTime utc) => Run("systemd-run",
    [
        "--user", "--collect", "--description=Lumavale's next notification", $"--on-calendar={utc.AddSeconds(1):yyyy-MM-dd HH:mm:ss} UTC",
        "--", .. reminder.Select(word => word.Replace("$", "$$")), // or systemd would take $NAME for a variable
    ]);

    /// <summary>Returns what the program printed; null when it failed or isn't installed.</summary>
    protected virtual string? Run(string program, string[] arguments)
    {
        try
        {
            using var process = Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true, RedirectStandardError = true })!;
            string printed = process.StandardOutput.ReadToEnd();
            process.WaitForExit();
            return process.ExitCode == 0 ? printed.Trim() : null;
        }
        catch (Win32Exception) { return null; }
    }
}
