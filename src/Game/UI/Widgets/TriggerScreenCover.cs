namespace Lumavale.UI;

/// <summary>Lets authored events fade a screen cover. Each method takes the length in seconds.</summary>
public sealed class TriggerScreenCover : Component
{
    static readonly Color black = new(0, 0, 0);

    public ScreenCoverIDs targetId;
    public Color coverColor = Color.White;

    ScreenCover Cover => ScreenCover.Instances[(int)targetId] ?? throw new InvalidOperationException($"There is no screen cover {targetId}");

    public void FadeOnBlack(float duration) => Cover.FadeOn(duration, black);
    public void FadeOnWhite(float duration) => Cover.FadeOn(duration, Color.White);
    public void FadeOnColor(float duration) => Cover.FadeOn(duration, coverColor);
    public void FadeOffBlack(float duration) => Cover.FadeOff(duration, black);
    public void FadeOffWhite(float duration) => Cover.FadeOff(duration, Color.White);
    public void FadeOffColor(float duration) => Cover.FadeOff(duration, coverColor);
    public void FadeFlashBlack(float duration) => Cover.Flash(duration, black);
    public void FadeFlashWhite(float duration) => Cover.Flash(duration, Color.White);
    public void FadeFlashColor(float duration) => Cover.Flash(duration, coverColor);
}
