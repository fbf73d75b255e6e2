namespace Lumavale.Events;

public sealed record EventWallet(string type, int total, int levelAmt);
