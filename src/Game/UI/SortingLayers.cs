namespace Lumavale.UI;

/// <summary>
/// The layers in which everything is drawn, from back to front: the game, the parts that a tutorial lifts out of it, and what must always be seen.
/// </summary>
static class SortingLayers
{
    [BeforeFirstScene]
    static void Define() => SortingLayer.Define("Default", "UI_FTUE", "UI_Popup");
}
