namespace Lumavale.UI;

/// <summary>Opens the page that is meant for the player's device.</summary>
[NotPatchable]
public sealed class OpenPlatformSpecificURL : Component
{
    public string urlIOS = "";
    public string urlAndroid = "";

    public void OpenURL() => App.OpenAddress(Platform.Current == PlatformFlags.IOS ? urlIOS : urlAndroid);
}
