using System.ComponentModel;
using System.Diagnostics;
using System.Text.Json;

namespace Lumavale.Outside.Notifications;

/// <summary>
/// Keeps the schedule with the preferences. What falls due while the game runs behind other windows is shown on the desktop, where
/// that has <c>notify-send</c>; a click on it counts as opening the game. Nothing is shown while the game doesn't run.
/// </summary>
public sealed class LocalNotificationCentre : INotificationCentre
{
    const string ScheduleKey = "Notifications.Schedule", LastIdKey = "Notifications.LastId", RefusedKey = "Notifications.Refused", TokenKey = "Notifications.Token";

    List<Notification> Waiting => field ??= Load();

    public static LocalNotificationCentre Current { get; private set; } = new();

    public bool IsChannelEnabled => !Preferences.Has(RefusedKey);

    public IReadOnlyList<Notification> Scheduled => Waiting;

    public Notification? LastOpened { get; private set; }

    public event Action<Notification>? Shown;

    /// <summary>A desktop has no channels.</summary>
    public void Initialise(string channelId, string name, string description) { }

    /// <summary>A desktop asks nobody; only a planned fault says no.</summary>
    public async Task<bool> RequestPermission()
    {
        if (await OutsideWorld.Reach("Notifications.Permission")) Preferences.Delete(RefusedKey);
        else Preferences.Set(RefusedKey, 1);
        return IsChannelEnabled;
    }

    public async Task<string> GetMessagingToken()
    {
        if (!await OutsideWorld.Reach("Notifications.Token")) throw new IOException("The messaging service can't be reached");
        if (!Preferences.Has(TokenKey)) Preferences.Set(TokenKey, $"local.{Guid.NewGuid():N}");
        return Preferences.GetString(TokenKey);
    }

    public void Schedule(Notification notification)
    {
        Waiting.Add(notification with { Id = NextId() });
        Store();
    }

    public void CancelAll()
    {
        Waiting.Clear();
        Store();
    }

    /// <summary>As if the player had touched a notification of this kind.</summary>
    public void Open(string data) => LastOpened = Waiting.Find(waiting => waiting.Data == data) ?? new Notification(data, "", OutsideWorld.UtcNow) { Id = NextId() };

    [BeforeFirstScene]
    static void Begin() => FrameLoop.Each(FramePoint.Input, (Current = new()).ShowWhatIsDue);

    static int NextId()
    {
        Preferences.Set(LastIdKey, Preferences.GetInt(LastIdKey) + 1);
        return Preferences.GetInt(LastIdKey);
    }

    /// <summary>What fell due while the game was closed is no news any more.</summary>
    static List<Notification> Load()
    {
        try { return JsonSerializer.Deserialize<List<Notification>>(Preferences.GetString(ScheduleKey, "[]"))?.FindAll(stored => stored.FireTimeUtc > OutsideWorld.UtcNow) ?? []; }
        catch (JsonException) { return []; }
    }

    void Store() => Preferences.Set(ScheduleKey, JsonSerializer.Serialize(Waiting));

    void ShowWhatIsDue()
    {
        if (App.HasFocus || Waiting.Find(static waiting => waiting.FireTimeUtc <= OutsideWorld.UtcNow) is not { } due) return;
        Waiting.Remove(due);
        if (due.RepeatInterval is { Ticks: > 0 } interval) Waiting.Add(due with { FireTimeUtc = OutsideWorld.UtcNow + interval });
        Store();
        Shown?.Invoke(due);
        if (!MainThread.CollectsWorkers) ShowOnDesktop(due).Forget("Showing a notification");
    }

    async Task ShowOnDesktop(Notification notification)
    {
        string[] message = [.. notification.Attachment is { } picture ? (string[])["--icon", picture] : [], "--", "Lumavale", notification.Text];
        try
        {
            var (isShown, action) = await Send(["--action=default=Lumavale", .. message]);
            // Older versions know no actions.
            if (!isShown) await Send(message);
            else if (action == "default") LastOpened = notification;
        }
        catch (Win32Exception) { EngineLog.Info("This desktop shows no notifications"); }

        static async Task<(bool, string)> Send(string[] arguments)
        {
            using var sender = Process.Start(new ProcessStartInfo("notify-send", arguments) { RedirectStandardOutput = true, RedirectStandardError = true })!;
            string answer = await sender.StandardOutput.ReadToEndAsync();
            await sender.WaitForExitAsync();
            return (sender.ExitCode == 0, answer.Trim());
        }
    }
}
