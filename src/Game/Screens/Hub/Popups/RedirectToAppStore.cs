namespace Lumavale.Screens.Hub;

/// <summary>Leads to where a player gets the newest version.</summary>
public static class RedirectToAppStore
{
    [NotPatchable]
    public static void Open() => WebPages.Open(WebPages.Instance.Store, "Store").Forget(nameof(RedirectToAppStore));
}
