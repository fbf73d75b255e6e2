namespace Lumavale.Framework;

/// <summary>A button was pressed. <see cref="IncludeEventInformation"/> asks analytics to add the current live event.</summary>
public readonly record struct UIButtonClickedEvent(
    string ScreenName, string ButtonId, string? ConnectedButtonId, string? ScreenType, bool IncludeEventInformation)
{
    public static void Fire(
        object sender, string screenName, string buttonId, string? screenType = null, string? connectedButtonId = null, bool includeEventInformation = false) =>
        EventManager.Fire(sender, new UIButtonClickedEvent(screenName, buttonId, connectedButtonId, screenType, includeEventInformation));
}
