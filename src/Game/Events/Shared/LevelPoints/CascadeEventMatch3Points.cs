namespace Lumavale.Events;

/// <summary>A number that rises over the board where pieces have counted for an event. Its first child holds all that is seen.</summary>
public class CascadeEventMatch3Points : Component
{
    public required UILocLabelBase counterNumber;

    public void SetCount(int count) => counterNumber.Set("Lottery_TokensAdded", [LocSubstring.Number(count)]); // reads "+3"
}
