namespace Lumavale.Events;

/// <summary>Rises over the board where pieces have counted for an event. Its first child is what is seen of it.</summary>
public class CascadeEventMatch3Points : Component
{
    public required UILocLabelBase counterNumber;

    public void SetCount(int count) => counterNumber.Set("Lottery_TokensAdded", [LocSubstring.Number(count)]);
}
