/*
 * Plays the account screens of the hub as a player would, with touches and typing: the profile
 * editor, signing in and out, support tickets, the rating prompt and the survey. A test sets up
 * the player with Start, opens a panel, acts on it and steps frames until the game is idle. Where
 * saving matters, Restart comes before the check, so that it sees what was stored and not what was
 * in memory. OutsideWorld makes chosen server calls late or lets them fail.
 */
using Lumavale.Backend;
using Lumavale.Meta;
using Lumavale.Outside;
using Lumavale.Outside.Forms;
using Lumavale.Screens.Hub;

namespace Lumavale.Hub;

public class AccountScreenTests : HubGameTest
{
    /// <summary>A social account may bring any name.</summary>
    const string Before = "<b>Zoë</b> さくら 💐 van der Heijden-Okonkwo";

    static readonly PanelID SurveyPage = "Pages/Survey", SupportPage = "Pages/Support", ReviewPage = "Pages/Review";

    /// <summary>
    /// Each case gives the typed name, the name found after a restart and the hint. Accented
    /// letters become plain ones (ü gives ue), and signs, blanks and emoji are dropped, so
    /// "&lt;b&gt;Zoë 💐&lt;/b&gt;" is saved as "bZoeb". Thirty letters are cut to 25. A name of
    /// which nothing remains, or a rude one, leaves the old name in place, while "Cassandra" must
    /// pass although it contains a shorter rude word.
    /// </summary>
    [Theory]
    [InlineData("Rosa7", "Rosa7", "Profile_NameRule")]
    [InlineData("<b>Zoë 💐</b>", "bZoeb", "Profile_NameRule")]
    [InlineData("Élodie Müller", "ElodieMueller", "Profile_NameRule")]
    [InlineData("さくら", Before, "Profile_NameEmpty")]
    [InlineData("BigSh1thead", Before, "Profile_NameRude")]
    [InlineData("Cassandra", "Cassandra", "Profile_NameRule")]
    [InlineData("AbcdeAbcdeAbcdeAbcdeAbcdeAbcde", "AbcdeAbcdeAbcdeAbcdeAbcde", "Profile_NameRule")]
    public void A_name_is_saved_with_the_face_or_refused_with_a_reason(string typed, string saved, string hint)
    {
        Start(level: 4, prepare: player => player.Rename(Before));
        StepUntilIdle();
        Touch(UIPanelIds.Currency, "Avatar");
        var editor = (PNL_Popup_EditProfile)StepUntilOpen(UIPanelIds.ProfileEditor);
        // The label must not be rich text, or the tags in a player's name would act as markup
        // instead of being shown.
        Assert.Equal((Before, false), (editor.txtUsername.Label.Text, editor.txtUsername.Label.IsRich));
        editor.UI_PickAvatar(3);
        editor.UI_PickAvatar(11); // still locked
        editor.txtUsername.Focus();
        Input.Type(typed);
        Step(3);
        // A refused name keeps the editor open. Enter, further down, then saves the old name.
        if (saved == Before)
        {
            Touch(UIPanelIds.ProfileEditor, "Save");
            // Long enough to see that the editor doesn't close after all.
            Step(90);
        }
        Assert.Equal((new LocID(hint), true), (editor.NameHint.AssignedText, IsOpen(UIPanelIds.ProfileEditor)));
        Perform(Gestures.Hit(Key.Enter));
        StepUntilIdle();
        Restart();
        // The face is saved in the refused cases too, because Enter then saves it along with the
        // old name. It is 3, so picking the locked one changed nothing.
        Assert.Equal((saved, 3), (Player.UserData.DisplayName, (int)Service.Get<AvatarAssetLoader>().AvatarIndex));
    }

    [Fact]
    public void A_player_signs_in_and_out_and_deletes_the_account()
    {
        Start(level: 4);
        OpenSettings("SignIn");
        var dialog = (PNL_LocalSignIn)StepUntilOpen(PNL_LocalSignIn.Id);
        dialog.NameField.Text = "Zoë";
        // The late answer leaves time to touch Home while the login is still running. That touch
        // must not lead out of the settings.
        OutsideWorld.Fail(Fault.Late, on: "LoginWithFacebook");
        Touch(PNL_LocalSignIn.Id, "SignIn");
        Step(60);
        Touch(UIPanelIds.HubNavBar, "Home");
        Step(60);
        Assert.Equal(HubStates.Settings, HubState);
        StepUntilIdle();
        Assert.True(Service.Get<ServerService>().SocialAccountLoggedIn);
        // The same button signs out once an account is logged in.
        OpenSettings("SignIn");
        StepUntilIdle();
        Assert.False(Service.Get<ServerService>().SocialAccountLoggedIn);
        TakeErrors(); // the first login of an account that isn't linked yet

        OpenSettings("DeleteAccount");
        StepUntilOpen(UIPanelIds.DeleteAccount);
        Touch(UIPanelIds.DeleteAccount, "Delete");
        StepUntil(() => App.WantsToQuit, 500);
    }

    [Fact]
    public void A_ticket_has_the_last_five_errors_on_the_own_page_and_in_an_address()
    {
        Start(level: 4);
        OpenSettings("Help");
        var help = (PNL_Help)StepUntilOpen(UIPanelIds.Help);
        for (int i = 1; i <= 6; i++) EngineLog.Error($"fault&{i}"); // "&" becomes \u0026 on the page and %26 in the address
        TakeErrors();
        Touch(UIPanelIds.Help, "Purchase");
        StepUntilOpen(SupportPage);
        Touch(SupportPage, "Keep");
        Step(30);
        // Of the six errors the first is dropped: the text begins with fault 2 and ends with fault
        // 6.
        Assert.Matches(@"""errors"":""fault.u00262.*fault.u00266.*""title"":""Purchase""", File.ReadAllText(LocalForms.File));

        // With an address set, a ticket opens there instead of on the game's own page.
        WebPages.Instance.SupportForm = "https://help.example/new?form=1";
        Uri? opened = null;
        App.AddressOpened += address => opened = address;
        help.UI_StartTicket(" "); // the address leaves out a blank title
        // The parameter already in the address is kept, and the anchors at both ends leave no room
        // for a title.
        Assert.Matches($"^.form=1&version=[^&]+&platform=[^&]+&player={Player.UserData.UserMasterId}&errors=fault%262[^&]+$", opened!.Query);
    }

    /// <summary>
    /// Three stars lead to the feedback panel, four to the review page. The back key leaves either
    /// without writing anything, yet four stars count as a review, and the level of the prompt is
    /// noted in both cases.
    /// </summary>
    [Theory]
    [InlineData("Star3", false), InlineData("Star4", true)]
    public void Few_stars_ask_for_feedback_and_many_count_as_a_review(string star, bool isReviewed)
    {
        IsAskedForOpinions = true;
        Start(level: 31);
        StepUntilOpen(UIPanelIds.RateUs);
        Step(60);
        Touch(UIPanelIds.RateUs, star);
        Step(30);
        Touch(UIPanelIds.RateUs, "Rate");
        StepUntilOpen(isReviewed ? ReviewPage : UIPanelIds.RateUsFeedback);
        PressBackKey();
        StepUntilIdle();
        Assert.Equal((isReviewed, 31), (AppReviewService.PlayerHasReviewedApp, AppReviewService.LastLevelToOpenReviewPrompt));
    }

    [Fact]
    public void The_review_prompt_comes_from_its_levels_on_and_in_its_wedding()
    {
        Start(level: 2);
        AppReviewService.PlayerHasReviewedApp = false;
        (int Asked, int Level, int Wedding, bool IsDue)[] cases =
        [
            (0, 30, 0, false), (0, 31, 0, true), (31, 31, 0, false), (31, 32, 0, true), (0, 40, 2, false), (0, 5, 3, true), (0, 160, 4, false),
            (60, 150, 3, false), (60, 151, 7, true), (151, 400, 7, false),
        ];
        // In wedding 0 the prompt is due at level 31, and at 32 if it was last shown at 31. In
        // wedding 3 it is due even at level 5, while weddings 2 and 4 aren't due at 40 and 160.
        // After a prompt at level 60, wedding 7 is due at 151, but after one at 151 it isn't even
        // at 400.
        Assert.All(cases, each =>
        {
            AppReviewService.LastLevelToOpenReviewPrompt = each.Asked;
            Player.CoreData.Match3Level = each.Level;
            Player.CoreData.WeddingId = each.Wedding;
            Assert.Equal(each.IsDue, AppReviewService.PromptReviewReadyToBeSeen);
        });
    }

    /// <summary>
    /// With LostAfter the coins still arrive, and only once. With Refused nothing is paid, and the
    /// survey must remain on offer after a restart.
    /// </summary>
    [Theory]
    [InlineData(null, 500), InlineData(Fault.LostAfter, 500), InlineData(Fault.Refused, 0)]
    public void The_survey_pays_once_and_stays_on_offer_when_it_has_not(Fault? fault, int paid)
    {
        IsAskedForOpinions = AppReviewService.PlayerHasReviewedApp = true;
        Start(level: 50, coins: 100);
        StepUntilOpen(UIPanelIds.SurveyOffer);
        Step(60);
        // Set only now, so that the fault doesn't hit a call made during the start.
        if (fault != null) OutsideWorld.Fail(fault.Value, on: "ExecuteFunction");
        Touch(UIPanelIds.SurveyOffer, "Go");
        StepUntilOpen(SurveyPage);
        Touch(SurveyPage, "Keep");
        StepUntilOpen(paid > 0 ? UIPanelIds.SurveyReward : UIPanelIds.Error);
        Touch(paid > 0 ? UIPanelIds.SurveyReward : UIPanelIds.Error, paid > 0 ? "Tap" : "Retry"); // here "Retry" only closes the popup
        StepUntilIdle();
        // More frames, in which a second payment would show and the coin counter can reach its
        // final value.
        Step(300);
        Assert.Equal((100 + paid, 100 + paid), (Player.Currency.Coins, PNL_Currency.GetCurrencyAmountShown("CN")));
        if (fault != null) TakeErrors();
        Restart();
        StepUntilIdle();
        Assert.Equal(paid == 0, Panels.GetPanel(UIPanelIds.HubWorld).Object.FindDeep("Survey")!.ActiveSelf);
    }

    /// <summary>
    /// Some tests call this straight after Start, so it first waits until the hub is idle, then
    /// goes through the navigation bar as a player does.
    /// </summary>
    static void OpenSettings(string button)
    {
        StepUntilIdle();
        Step(120);
        Touch(UIPanelIds.HubNavBar, "Settings");
        StepUntilOpen(UIPanelIds.Settings);
        Touch(UIPanelIds.Settings, button);
    }
}
