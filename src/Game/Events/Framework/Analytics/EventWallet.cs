namespace Lumavale.Events;

/// <summary>The player's points or tokens of an event, as analytics gets them.</summary>
/// <param name="levelAmt">What the reported level brings; 0 in an event that doesn't tell.</param>
public readonly record struct EventWallet(string type, int total, int levelAmt);
