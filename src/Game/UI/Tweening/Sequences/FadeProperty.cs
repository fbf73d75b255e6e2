/*
 * Tints the sprite with a blend of two colours at each step of the timeline.
 */
namespace Lumavale.UI;

/// <summary>Changes the colour and opacity of a sprite.</summary>
public sealed class FadeProperty : BlendedProperty
{
    public Color StartValue { get; set; } = Color.White;

    public Color EndValue { get; set; } = Color.White;

    public Sprite? Image { get; set; }

    protected override void Add(TimerSequence timerSequence, float startTime)
    {
        // Without an image nothing is scheduled, but Duration still counts in the animation's
        // length.
        if (Image.Exists()) base.Add(timerSequence, startTime);
    }

    protected override void Show(float a)
    {
        if (Image.Exists()) Image.Tint = Color.Lerp(StartValue, EndValue, a);
    }
}
