using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>The prize of a race, in a box of gold, silver or bronze.</summary>
public sealed class PNL_RaceEvent_GiftBox : PNL_GiftBoxOpen
{
    public required UILocLabelBase placementTitle;
    /// <summary>Each shows a picture called "box-PLACE-PART".</summary>
    public required ThemedPicture[] giftboxSprites;

    /// <param name="placement">The place, from 0.</param>
    public void SetUpRaceEvent(int placement)
    {
        (LocID title, string place) = placement switch
        {
            0 => ("Race_GiftFirst", "first"),
            1 => ("Race_GiftSecond", "second"),
            _ => ("Race_GiftOther", "third"),
        };
        placementTitle.Set(title);
        foreach (var part in giftboxSprites) part.Show($"box-{place}-{part.Shows.Split('-')[^1]}");
    }
}
