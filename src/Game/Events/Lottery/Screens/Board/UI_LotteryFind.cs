namespace Lumavale.Events;

/// <summary>A letter or a picture, in its hole or on its way to word or surfboard.</summary>
public sealed class UI_LotteryFind : Component
{
    public required UI_LotteryEventLetter Letter { get; set; }
    public required UIImage imageSetIcon;

    public void Show(IILotteryEventTileData content)
    {
        Letter.Object.SetActive(content is LotteryEventLetterData);
        imageSetIcon.Object.SetActive(content is LotteryEventImageData);
        if (content is LotteryEventLetterData found) Letter.Refresh(found.Letter, claimed: true);
        else imageSetIcon.Picture = PNL_LotteryEventMain.Instance.imageSets[((LotteryEventImageData)content).GetImageIndex].claimedIcon;
    }
}
