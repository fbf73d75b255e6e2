/*
 * Reports an activation once the network is initialised, and again when the app regains focus or
 * leaves pause. Both paths meet in Activate, where nextValidResume holds back repeats.
 */
using Lumavale.Outside.Analytics;

namespace Lumavale.Services;

/// <summary>Tells the social network whenever the player comes to the game, but not twice within a few seconds.</summary>
public sealed class FacebookStartup : Component
{
    const float MinimumSecondsPassedForNewActivation = 5;

    double nextValidResume;

    public async Task Init()
    {
        if (!Reporting.Social.IsInitialised) await Reporting.Social.Initialise();
        Activate();
    }

    protected override void OnCreate()
    {
        App.FocusChanged += OnReturn;
        App.PauseChanged += isPaused => OnReturn(!isPaused);
    }

    void OnReturn(bool isBack)
    {
        if (isBack && Reporting.Social.IsInitialised) Activate();
    }

    void Activate()
    {
        // After an activation at 100 seconds, calls up to and including 105 are dropped, so focus
        // and pause changes that come together count once.
        if (Time.UnscaledNow <= nextValidResume) return;
        nextValidResume = Time.UnscaledNow + MinimumSecondsPassedForNewActivation;
        if (Reporting.Social.IsInitialised) Reporting.Social.LogAppEvent("fb_mobile_activate_app");
        else EngineLog.Error("Tried to activate app but Facebook was not initialized.");
    }
}
