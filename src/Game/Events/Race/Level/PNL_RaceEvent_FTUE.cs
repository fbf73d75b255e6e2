using Lumavale.LevelFlow;
using Lumavale.Match3.View;
using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>Explains in a level which pieces count for the race. They are lifted above the panel's dark veil.</summary>
public sealed class PNL_RaceEvent_FTUE : UIPanel_Validated
{
    const int OverPopups = 5000;

    readonly Dictionary<Sprite, (SortingLayer Layer, int Order)> oldLayers = [];

    public async Task CloseNextFrame()
    {
        await Wait.NextFrame();
        UI_ClosePopup_Cancel();
    }

    internal static void ReportStep(string name) => Service.TryGet<Services.IQVAnalyticsService>()?.FireEvent("ftueEvent", new Dictionary<string, object?>
    {
        ["ftueSectionId"] = "RaceEvent",
        ["ftueSectionIndex"] = 0,
        ["ftueStatus"] = "COMPLETED",
        ["ftueStepIndex"] = 0,
        ["ftueStepName"] = name,
    });

    protected override void OnTurnOn()
    {
        ReportStep("RaceEventMatch3FTUE");
        if (Service.Get<GameSpecificMatch3Service>() is not { BoardUI: { } view, BoardController.BoardState: { } board }) return;
        if (RaceEventScriptable.Current.CurrentThemeInfo is not { } theme) return;
        foreach (var tile in board.TilesInPlay.Where(tile => RaceEventScriptable.IsFTUETile(board, tile, theme.RequiredColour)))
        {
            if (view.GetTileViewData(tile) is not StandardColour_TileViewData { ShadowHighlightDisplay.NormalRenderer: { } piece }) continue;
            oldLayers.TryAdd(piece, (piece.SortingLayer, piece.Order));
            piece.SortingLayer = SortingLayer.Top;
            piece.Order = OverPopups;
        }
    }

    protected override void OnTurnOff()
    {
        foreach (var (piece, before) in oldLayers.Where(raised => raised.Key.Exists())) (piece.SortingLayer, piece.Order) = before;
        oldLayers.Clear();
    }
}
