namespace Lumavale.Screens.Hub;

/// <summary>Where the pages outside the game are. For an address that is empty, a page of the game's own is shown.</summary>
[NotPatchable]
public sealed class WebPages : Asset
{
    public string Store { get; set; } = "";
    public string PrivacyPolicy { get; set; } = "";
    /// <summary>With a query that names the form; the fields are added to it.</summary>
    public string SupportForm { get; set; } = "";
    public string VersionField { get; set; } = "version";
    public string PlatformField { get; set; } = "platform";
    public string PlayerField { get; set; } = "player";
    public string ErrorsField { get; set; } = "errors";
    public string TitleField { get; set; } = "title";

    public static WebPages Instance => Assets.Load<WebPages>("account/pages");

    /// <summary>Ends when the player is back from the page.</summary>
    /// <param name="ownPage">The id of a <see cref="PNL_OwnPage"/>, without "Pages/".</param>
    /// <param name="known">What the game's own page keeps with the player's answers.</param>
    public static async Task Open(string address, string ownPage, IReadOnlyDictionary<string, string>? known = null)
    {
        if (address == "")
        {
            var page = (PNL_OwnPage)Service.Get<UIPanelService>().Show(new PanelID("Pages/" + ownPage));
            page.Known = known;
            await page.WaitClosed();
            return;
        }
        var back = new TaskCompletionSource();
        App.FocusChanged += Notice;
        App.OpenAddress(address);
        await back.Task;

        void Notice(bool hasFocus)
        {
            if (!hasFocus) return;
            App.FocusChanged -= Notice;
            back.SetResult();
        }
    }
}
