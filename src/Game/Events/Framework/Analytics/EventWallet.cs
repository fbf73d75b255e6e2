namespace Lumavale.Events;

public readonly record struct EventWallet(string type, int total, int levelAmt);
