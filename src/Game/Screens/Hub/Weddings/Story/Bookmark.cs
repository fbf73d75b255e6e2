using Lumavale.Backend;
using Lumavale.Meta;

namespace Lumavale.Screens.Hub;

/// <summary>
/// Where the signed-in player's wedding goes on if the game is closed in the midst of it: the hub's state that shows the next scene, and how far the wedding
/// is by then. It is set before the backend is told, and holds only once that has come through.
/// </summary>
static class Bookmark
{
    const string Note = "WeddingScene";

    static CoreData Record => ServerService.User.CoreData;

    static TaskService Tasks => Service.Get<TaskService>();

    /// <summary>What the player has not seen to its end; none as a rule.</summary>
    public static string? Scene => ServerService.User.ReadNote(Note).Split(' ') is [var wedding, var tasks, var scene]
        && (wedding, tasks) == ($"{Record.WeddingId}", $"{Record.CompletedTasks.Count}") ? scene : null;

    /// <summary>The coins of the wedding's gift, until the player takes them out of their box.</summary>
    public static int CoinsOfGift => Scene is HubStates.Narrative or HubStates.TaskGiftPanel && Tasks.HasCompletedCurrentTasks && Tasks.GetCurrentWeddingEnvironmentID() is { } id
        ? new VenueFolder(id).Scene?.Coins ?? 0 : 0;

    /// <summary>A task is about to be saved, and will be talked about.</summary>
    public static void SetForNextTask() => Set(Record.WeddingId, Record.CompletedTasks.Count + 1, HubStates.Narrative);

    /// <summary>The next couple is about to come.</summary>
    public static void SetForNextWedding() => Set(Record.WeddingId + 1, 0, HubStates.Narrative);

    /// <summary>None: it has all been seen.</summary>
    public static void Set(string? scene) => Set(Record.WeddingId, Record.CompletedTasks.Count, scene);

    /// <summary>All has been said. After a wedding's last task its gift comes next.</summary>
    public static void EndDialogue() => Set(Scene != null && Record.CompletedTasks.Count > 0 && Tasks.HasCompletedCurrentTasks ? HubStates.TaskGiftPanel : null);

    static void Set(int wedding, int tasks, string? scene) => ServerService.User.WriteNote(Note, scene == null ? "" : $"{wedding} {tasks} {scene}");
}
