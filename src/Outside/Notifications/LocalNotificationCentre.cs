using System.Text.Json;

namespace Lumavale.Outside.Notifications;

/// <summary>
/// Keeps the schedule in the preferences and shows due notifications on the desktop. A click on one counts as opening the game. While the game runs behind
/// other windows, it shows them itself. Once it is closed, a timer of the desktop calls <see cref="Remind"/> for each.
/// </summary>
public sealed class LocalNotificationCentre : INotificationCentre
{
    const string ScheduleKey = "Notifications.Schedule", LastIdKey = "Notifications.LastId";
    const string RefusedKey = "Notifications.Refused", TokenKey = "Notifications.Token";

    /// <summary>The schedule, without notifications that fell due before the game started.</summary>
    List<Notification> Waiting { get => field ??= Load().FindAll(stored => !IsDue(stored)); init; }

    /// <summary>Null when nothing is shown outside the game.</summary>
    public static Desktop? Desktop { get; set; }

    public static LocalNotificationCentre Current { get; private set; } = new();

    public bool IsChannelEnabled => !Preferences.Has(RefusedKey);

    public IReadOnlyList<Notification> Scheduled => Waiting;

    public Notification? LastOpened { get; private set; }

    public event Action<Notification>? Shown;

    /// <summary>Does nothing: a desktop has no channels.</summary>
    public void Initialise(string channelId, string name, string description) { }

    /// <summary>True without asking the player, unless a fault is planned.</summary>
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

    /// <summary>Acts as if the player had clicked a notification with this data.</summary>
    public void Open(string data) =>
        LastOpened = Waiting.Find(waiting => waiting.Data == data) ?? new Notification(data, "", OutsideWorld.UtcNow) { Id = NextId() };

    public void ShowWhatIsDue()
    {
        if (App.HasFocus || TakeDue() is not { } due) return;
        Shown?.Invoke(due);
        if (Desktop != null) ShowOn(Desktop, due);
    }

    /// <summary>Makes the desktop start the program again for the next notification. Called when the program ends.</summary>
    public void HandOver()
    {
        if (Waiting.MinBy(waiting => waiting.FireTimeUtc) is { } next) Desktop?.WakeAt(next.FireTimeUtc);
    }

    /// <summary>
    /// Shows the newest notification that is due, and returns it if the player clicks it. It needs no engine, and shows nothing while the game is running.
    /// </summary>
    public static Notification? Remind()
    {
        Notification? newest = null;
        using (var claim = DataFolder.Claim())
        {
            if (claim == null) return null;
            var centre = new LocalNotificationCentre { Waiting = Load() };
            while (centre.TakeDue() is { } due) newest = due;
            if (newest == null) return null;
            Preferences.Save();
            centre.HandOver();
        }
        return Desktop?.Show(newest) == true ? newest : null;
    }

    [BeforeFirstScene]
    static void Begin()
    {
        Current = new();
        FrameLoop.Each(FramePoint.Input, Current.ShowWhatIsDue);
    }

    static int NextId()
    {
        Preferences.Set(LastIdKey, Preferences.GetInt(LastIdKey) + 1);
        return Preferences.GetInt(LastIdKey);
    }

    static List<Notification> Load()
    {
        try { return JsonSerializer.Deserialize<List<Notification>>(Preferences.GetString(ScheduleKey, "[]")) ?? []; }
        catch (JsonException) { return []; }
    }

    static bool IsDue(Notification notification) => notification.FireTimeUtc <= OutsideWorld.UtcNow;

    /// <summary>Stores a click at once instead of in a later frame: it must be known when the game's window gets the focus back.</summary>
    void ShowOn(Desktop desktop, Notification notification) => Task.Run(() =>
    {
        if (desktop.Show(notification)) LastOpened = notification;
    });

    void Store() => Preferences.Set(ScheduleKey, JsonSerializer.Serialize(Waiting));

    Notification? TakeDue()
    {
        if (!Waiting.Exists(IsDue)) return null;
        var due = Waiting.Where(IsDue).MinBy(waiting => waiting.FireTimeUtc)!;
        Waiting.Remove(due);
        if (due.RepeatInterval is { Ticks: > 0 } interval) Waiting.Add(due with { FireTimeUtc = OutsideWorld.UtcNow + interval });
        Store();
        return due;
    }
}
