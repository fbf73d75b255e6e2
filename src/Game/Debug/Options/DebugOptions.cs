using System.ComponentModel;
using Lumavale.Backend;
using Lumavale.LevelFlow;
using Lumavale.Screens.Hub;

namespace Lumavale.Debugging;

/// <summary>
/// All that a developer can see and change in the running game; the files beside this one hold the categories. An edit takes effect at once, but is saved
/// only when the console closes, so that many edits need one save. No option checks the player's rights: the console and the backend do.
/// </summary>
[NotPatchable]
public sealed partial class DebugOptions : INotifyPropertyChanged
{
    static DebugOptions? current;

    readonly List<Func<Task>> onClosed = [];

    /// <summary>Edits of the core record that are not saved yet. Each answer of the backend replaces the record, so they are made again after it.</summary>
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

    /// <summary>Has the console show all options anew, whichever is named.</summary>
    public void OnPropertyChanged(string propertyName) => PropertyChanged?.Invoke(this, new(propertyName));

    /// <summary>Runs the action when the console closes, or at once while it is hidden. An action that already waits moves to the end, and runs only once.</summary>
    void RunOnDebuggerClose(Func<Task> action)
    {
        onClosed.Remove(action);
        onClosed.Add(action);
        if (!DebugConsole.IsVisible) VisibilityChanged(isVisible: false);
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

    /// <summary>Updates the hub, which does so by itself only when it is entered.</summary>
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
    /// Calls the backend behind the purchase blocker, and shows a failure. Calls run one after another, because a record that is sent beside another
    /// change would undo it.
    /// </summary>
    async Task<bool> Send(Func<Task> call)
    {
        lastCall = After(lastCall);
        return (await AsyncCall.Try(lastCall, loadingScreenType: AsyncCall.LoadingScreenType.PurchaseBlocker, rethrowException: false)).Successful;

        async Task After(Task before)
        {
            await Task.WhenAny(before); // doesn't throw if the earlier call has failed
            await call();
            RepeatEdits();
        }
    }

    [BeforeFirstScene]
    static void Init() => current = null;
}
