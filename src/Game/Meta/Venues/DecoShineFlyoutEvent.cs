namespace Lumavale.Meta;

/// <summary>The light of a new decoration begins its flight to the task button.</summary>
public readonly record struct DecoShineFlyoutEvent;
