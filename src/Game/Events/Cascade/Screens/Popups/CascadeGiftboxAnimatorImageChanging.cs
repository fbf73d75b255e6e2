namespace Lumavale.Events;

/// <summary>Gives the parts of a gift box the pictures of a tier's colour.</summary>
public sealed class CascadeGiftboxAnimatorImageChanging : Component
{
    public UIImage[] giftboxRenderers = [];
    /// <summary>One picture for each renderer.</summary>
    public Picture[] RedGiftbox { get; set; } = [];
    public Picture[] BlueGiftbox { get; set; } = [];
    public Picture[] PurpleGiftbox { get; set; } = [];

    public void SetCurrentGiftboxColour(CascadeEventRewardTier currentTier)
    {
        var pictures = currentTier.SpecialTierType switch
        {
            SpecialRewardTierType.BlueRibbonGiftbox => BlueGiftbox,
            SpecialRewardTierType.PurpleRibbonGiftbox => PurpleGiftbox,
            _ => RedGiftbox,
        };
        foreach (var (image, picture) in giftboxRenderers.Zip(pictures)) image.Picture = picture;
    }
}
