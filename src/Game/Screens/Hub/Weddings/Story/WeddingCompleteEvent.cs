namespace Lumavale.Screens.Hub;

/// <summary>The couple is shown, just married.</summary>
public readonly record struct WeddingCompleteEvent;
