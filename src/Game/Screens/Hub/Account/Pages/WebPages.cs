namespace Lumavale.Screens.Hub;

/// <summary>The addresses of the game's web pages. Where one is empty, the game shows a page of its own.</summary>
[NotPatchable]
public sealed class WebPages : Asset
{
    public string Store { get; set; } = "";
    public string PrivacyPolicy { get; set; } = "";
    /// <summary>Must end in a query, such as "?form=1", as the fields below are appended to it.</summary>
    public string SupportForm { get; set; } = "";
    public string VersionField { get; set; } = "version";
    public string PlatformField { get; set; } = "platform";
    public string PlayerField { get; set; } = "player";
    public string ErrorsField { get; set; } = "errors";
    public string TitleField { get; set; } = "title";

    public static WebPages Instance => Assets.Load<WebPages>("account/pages");

    /// <summary>Opens a page, and waits until the player is back from it.</summary>
    /// <param name="ownPage">The page to show when the address is empty: the id of a <see cref="PNL_OwnPage"/>, without "Pages/".</param>
    /// <param name="known">Values that the game's own page saves together with the player's answers.</param>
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
