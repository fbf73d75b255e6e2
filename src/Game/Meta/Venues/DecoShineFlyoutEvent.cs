namespace Lumavale.Meta;

/// <summary>The light of a decoration that was just placed sets out for the task button.</summary>
public readonly record struct DecoShineFlyoutEvent;
