namespace Lumavale.UI;

/// <summary>The layers in which everything is drawn: the game, what a tutorial lifts out of it, and what must be seen at all times.</summary>
static class SortingLayers
{
    [BeforeFirstScene]
    static void Define() => SortingLayer.Define("Default", "UI_FTUE", "UI_Popup");
}
