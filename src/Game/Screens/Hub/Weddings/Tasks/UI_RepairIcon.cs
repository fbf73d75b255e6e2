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

    public void SetActive(bool _active) => Object.SetActive(_active);

    public void UI_OpenTaskPanel()
    {
        if (!FSM_HubWorld.CompletelyInMainMenu) return;
        UIButtonClickedEvent.Fire(this, "hubworld", $"weddingRepair{weddingVenueId}", screenType: "FTUE");
        FSM_HubWorld.FSM.ChangeState(HubStates.TaskList);
        UIPanel.UIPanelService.GetPanel<PNL_TaskList>(UIPanelIds.TaskList).PointAt(Decoration!);
    }

    /// <summary>
    /// Follows the decoration, as the venue and the interface are scaled in different ways. The mark stays inside its parent, where no button hides
    /// it.
    /// </summary>
    protected override void OnLateUpdate()
    {
        var room = Object.Parent!.Rect!.WorldBounds;
        if (Decoration.Exists()) Object.Position = Vector2.Max(room.Min, Vector2.Min(Decoration.Spot, room.Max));
        else SetActive(false);
    }
}
