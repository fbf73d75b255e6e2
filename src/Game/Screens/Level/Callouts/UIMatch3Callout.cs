using Lumavale.LevelFlow;

namespace Lumavale.Screens.Level;

/// <summary>A word of praise over the board, for a long cascade and for the won level. It can be called again while it is shown.</summary>
public sealed class UIMatch3Callout : Component
{
    CancellationTokenSource? cancelEffect;

    /// <summary>The callouts, sorted by <see cref="Callout.ComboRequired"/> from the smallest.</summary>
    [Items]
    public List<Callout> Callouts { get; set; } = [];

    public required UILocLabelTextMesh CalloutText, ComboText;

    [NeedsAnimator(Parameters = ["Called"])]
    public required Animator CalloutAnimator { get; set; }

    /// <summary>Holds the particle bursts, as they are at the highest intensity.</summary>
    public required SceneObject CalloutParticles { get; set; }

    /// <summary>Plays with every callout, for <see cref="PlayParticlesTime"/> seconds.</summary>
    public required ParticleSystem CalloutAlwaysOnParticles { get; set; }

    public float PlayParticlesTime = 1, ShowSuccessCalloutDelay = 1;

    /// <summary>Font size at the lowest and at the highest intensity.</summary>
    public float MinFontSize, MaxFontSize;

    /// <summary>Starts to show a callout with each power-up of a won level's bonus.</summary>
    public void Init() => EventManager.Listen<EORStartedEvent>(() => ShowSuccess().Forget(Name));

    public void ResetCallout()
    {
        cancelEffect?.Cancel();
        CalloutAnimator.Rebind();
        CalloutAlwaysOnParticles.Stop();
    }

    /// <summary>Shows the callout for this combo; false when the combo is too small for one.</summary>
    public bool ComboAchieved(int comboAmount)
    {
        if (Callouts.FindLast(callout => callout.ComboRequired <= comboAmount) is not { } earned) return false;
        ShowCallout(earned.LocId, earned.Intensity, comboAmount).Forget(Name);
        return true;
    }

    /// <param name="comboAmount">Number of the combo, shown in its own line; 0 to hide the line.</param>
    public async Task ShowCallout(LocID text, IntensityLevel intensity, int comboAmount)
    {
        float strength = Math.Clamp(((int)intensity - 1) * .25f, 0, 1);
        // These tags make the letters dance.
        if (intensity >= IntensityLevel.Intenisty_5) CalloutText.SetTextDirectly("{c}" + LocManager.GetTextViaLocHashID(text) + "{/c}");
        else CalloutText.Set(text);
        CalloutText.FontSize = float.Lerp(MinFontSize, MaxFontSize, strength);
        ComboText.Object.SetActive(comboAmount > 0);
        ComboText.SetSubstituteStrings(LocSubstring.Number(comboAmount));
        foreach (var burst in CalloutParticles.GetAllBelow<ParticleSystem>()) burst.EmitBurst(strength * strength);
        CalloutAnimator.SetTrigger("Called");
        CalloutAlwaysOnParticles.Play();
        EventManager.Fire(this, new Match3CalloutShownEvent((int)intensity));

        cancelEffect?.Cancel();
        cancelEffect = new();
        if (!await Wait.Seconds(PlayParticlesTime, cancelEffect.Token).OrCancelled()) CalloutAlwaysOnParticles.Stop();
    }

    async Task ShowSuccess()
    {
        await Wait.Seconds(ShowSuccessCalloutDelay);
        if (!IsOn || !FSM_Match3.FSM.IsInState(Match3States.EndOfRound)) return;
        EventManager.Fire(this, new EORSuccessCalloutShownEvent());
        await ShowCallout("Level_Won", IntensityLevel.Intenisty_5, comboAmount: 0);
    }

    public sealed class Callout
    {
        public required int ComboRequired { get; set; }

        public required LocID LocId { get; set; }

        public required IntensityLevel Intensity { get; set; }
    }
}
