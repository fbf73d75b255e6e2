namespace Lumavale.Framework;

/// <summary>What the scene transition tells while it covers the screen ("FadeOut") and uncovers it again ("FadeIn").</summary>
public static class TransitionEvents
{
    public readonly record struct FadeOutTriggered(float fadeDuration);

    public readonly record struct FadeOutCompleted;

    public readonly record struct FadeInTriggered(float fadeDuration);

    public readonly record struct FadeInCompleted;
}
