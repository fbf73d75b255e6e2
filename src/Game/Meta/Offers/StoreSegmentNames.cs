namespace Lumavale.Meta;

/// <summary>Groups of players by what they have bought, and when. The numbers are stored with the player.</summary>
public enum StoreSegmentNames { Unset, NonBuyers, OneTimeBuyers, ChurnBuyers, ReactivatedBuyers, RegularBuyers, ActiveBuyers, NewBuyers, NewPlayers }
