using System.Numerics;
using Lumavale.Meta;

namespace Lumavale.Screens.Hub;

/// <summary>Hovers over the spot of a task that can be done now. A tap opens the list of tasks there.</summary>
public sealed class UI_RepairIcon : Component
{
    [NotAuthored]
    public int weddingVenueId;

    [NotAuthored]
    public DecorationItem? Decoration { get; set; }

    public bool ShouldBeActive(int _weddingVenueId) => _weddingVenueId == weddingVenueId && Decoration.Exists() && Decoration.IsOpen();

    /// <summary>Its animator and its sparks play whenever it comes on.</summary>
    public void SetActive(bool _active) => Object.SetActive(_active);

    public void UI_OpenTaskPanel()
    {
        if (!FSM_HubWorld.CompletelyInMainMenu) return;
        UIButtonClickedEvent.Fire(this, "hubworld", $"weddingRepair{weddingVenueId}", "FTUE");
        FSM_HubWorld.FSM.ChangeState(HubStates.TaskList);
        UIPanel.UIPanelService.GetPanel<PNL_TaskList>(UIPanelIds.TaskList).PointAt(Decoration!);
    }

    /// <summary>The venue is scaled to the window, and the interface in another way. The mark keeps inside its parent, where no button hides it.</summary>
    protected override void OnLateUpdate()
    {
        var room = Object.Parent!.Rect!.WorldBounds;
        if (Decoration.Exists()) Object.Position = Vector2.Max(room.Min, Vector2.Min(Decoration.Spot, room.Max));
        else SetActive(false);
    }
}
