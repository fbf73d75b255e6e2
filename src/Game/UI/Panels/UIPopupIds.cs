/*
 * Holds shared ids for simple popups; for a template that UIPanelSettings finds by folder, the
 * string must equal the template's path below "panels", or the id won't match.
 */
namespace Lumavale.UI;

/// <summary>The ids of popups that only ask or tell something.</summary>
public static class UIPopupIds
{
    public static readonly PanelID UpdateRequired = "Popup/UpdateRequired";
    public static readonly PanelID PopupDefault = "Popup/PopupDefault";
    public static readonly PanelID PopupFacebookLoginWarning = "Popup/FacebookLoginWarning";
    public static readonly PanelID PopupAppleLoginWarning = "Popup/AppleLoginWarning";
    public static readonly PanelID PopupNotEnoughLives = "Popup/NotEnoughLives";
    public static readonly PanelID PopupNotEnoughStars = "Popup/NotEnoughStars";
}
