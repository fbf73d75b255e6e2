namespace Lumavale.Outside.Analytics;

public sealed record Attribution(string Network, string Campaign, string Creative);
