using Lumavale.Outside;
using Lumavale.Tests;

namespace Lumavale.Services;

public class ConsentTests() : PlayerGameTest(hasAgreed: false)
{
    [Fact]
    public void A_consent_that_cannot_be_saved_does_not_stop_the_start()
    {
        OpenGame();
        StepUntilOpen("PrivacyOptions").UI_ClosePopup_Confirm();
        var welcome = StepUntilOpen("ConsentPopup");
        OutsideWorld.Fail(Fault.Refused, "SetObjects");
        welcome.UI_ClosePopup_Confirm();
        StepUntilStarted();
        Assert.NotEmpty(TakeErrors());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nothing_is_recorded_before_the_answers_or_against_them_and_nobody_is_asked_twice(bool allows)
    {
        OpenGame();
        var form = (PNL_PrivacyOptions)StepUntilOpen("PrivacyOptions");
        Step(3600); // thinking it over is no time-out
        form.Statistics.Value = allows;
        form.UI_ClosePopup_Confirm();
        var welcome = StepUntilOpen("ConsentPopup");
        UIButtonClickedEvent.Fire(this, "Somewhere", "too_early");
        Assert.Empty(AnalyticsTests.Recorded());
        welcome.UI_ClosePopup_Confirm();
        StepUntilStarted();
        Assert.Equal(allows, AnalyticsTests.Recorded().Any(line => line.Name == "startupStep" && $"{line.Parameters!["stepName"]}" == "CMPPrompt"));

        Restart();
        var change = CmpConsentTracker.OnPrivacySettingsClickedAsync();
        form = (PNL_PrivacyOptions)StepUntilOpen("PrivacyOptions");
        Assert.Equal(allows, form.Statistics.Value);
        form.Statistics.Value = !allows;
        form.UI_ClosePopup_Confirm();
        StepUntil(change);
        UIButtonClickedEvent.Fire(this, "Somewhere", "afterwards");
        Assert.Equal(!allows, AnalyticsTests.Recorded().Any(line => $"{line.Parameters?["uiAction"]}" == "afterwards"));
    }
}
