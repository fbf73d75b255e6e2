namespace Lumavale.Meta;

/// <summary>Players by what they have bought, and when. The numbers are stored with the player.</summary>
public enum StoreSegmentNames { Unset, NonBuyers, OneTimeBuyers, ChurnBuyers, ReactivatedBuyers, RegularBuyers, ActiveBuyers, NewBuyers, NewPlayers }
