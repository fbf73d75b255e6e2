namespace Lumavale.Screens.Hub;

/// <summary>Where a player gets the newest version.</summary>
public sealed class RedirectToAppStore : Asset
{
    public required string Address { get; set; }

    public static void Open() => App.OpenAddress(Assets.Load<RedirectToAppStore>("hub/store-page").Address);
}
