using System.ComponentModel;
using Lumavale.Backend;
using Lumavale.LevelFlow;
using Lumavale.Screens.Hub;

namespace Lumavale.Debugging;

/// <summary>
/// All that a developer can see and change in the running game; the files beside this one hold the categories. An edit changes the memory at once,
/// and its save waits until the console closes, so that many edits cost one. No option tests a right: the console and the backend do.
/// </summary>
[NotPatchable]
public sealed partial class DebugOptions : INotifyPropertyChanged
{
    static DebugOptions? current;

    readonly List<Func<Task>> onClosed = [];

    /// <summary>Each answer of the backend replaces the core record: these are made again until they are saved.</summary>
    readonly List<Action<CoreData>> unsavedEdits = [];

    Task lastCall = Task.CompletedTask;

    DebugOptions() => DebugConsole.VisibilityChanged += VisibilityChanged;

    public event PropertyChangedEventHandler? PropertyChanged;

    public static DebugOptions Current => current ??= new();

    static User User => ServerService.User;

    static CoreData Core => User.CoreData;

    static GameSpecificMatch3Service Match3 => Service.Get<GameSpecificMatch3Service>();

    static UIPanelService Panels => UIPanel.UIPanelService;

    static PNL_HubWorld Hub => Panels.GetPanel<PNL_HubWorld>(UIPanelIds.HubWorld);

    static DateTime Now => ServerService.Server.ServerTimeUTCNow;

    public void OnPropertyChanged(string propertyName) => PropertyChanged?.Invoke(this, new(propertyName));

    /// <summary>At once while the console is hidden. An operation waits only once, in the place of its last request.</summary>
    void RunOnDebuggerClose(Func<Task> action)
    {
        onClosed.Remove(action);
        onClosed.Add(action);
        if (!DebugConsole.IsVisible) VisibilityChanged(false);
    }

    void VisibilityChanged(bool isVisible)
    {
        if (isVisible) return;
        var actions = onClosed.ToArray();
        onClosed.Clear();
        foreach (var action in actions) Run(action).Forget("Debug options");
        RefreshHub();

        static async Task Run(Func<Task> action)
        {
            await action();
            RefreshHub();
        }
    }

    /// <summary>By itself the hub looks only when it is entered.</summary>
    static void RefreshHub()
    {
        if (FSM_HubWorld.InMainMenu) Hub.RefreshAll();
    }

    void EditCoreData(Action<CoreData> edit)
    {
        edit(Core);
        unsavedEdits.Add(edit);
        RunOnDebuggerClose(SaveCoreData);
    }

    Task SaveCoreData() => Send(() =>
    {
        RepeatEdits();
        unsavedEdits.Clear();
        return User.Debug_SaveCoreDataAsync();
    });

    void RepeatEdits() => unsavedEdits.ForEach(edit => edit(Core));

    /// <summary>
    /// Calls the backend behind the purchase blocker, and tells of a failure. Calls go one after another: a record that was sent beside
    /// another change would undo it.
    /// </summary>
    async Task<bool> Send(Func<Task> call)
    {
        lastCall = After(lastCall);
        return (await AsyncCall.Try(lastCall, loadingScreenType: AsyncCall.LoadingScreenType.PurchaseBlocker, rethrowException: false)).Successful;

        async Task After(Task before)
        {
            await Task.WhenAny(before);
            await call();
            RepeatEdits();
        }
    }

    [BeforeFirstScene]
    static void Init() => current = null;
}
