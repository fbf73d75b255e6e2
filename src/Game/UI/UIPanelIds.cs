namespace Lumavale.UI;

/// <summary>The ids of all panels; each part of the game adds its own in a file beside its panels.</summary>
public static partial class UIPanelIds
{
    public static readonly PanelID Loading = nameof(Loading);
    public static readonly PanelID Error = nameof(Error);
    public static readonly PanelID PurchaseBlocker = nameof(PurchaseBlocker);
    public static readonly PanelID StartScreen = nameof(StartScreen);
}
