namespace Lumavale.Backend;

/// <summary>The player has another name, face or frame.</summary>
public readonly record struct AvatarChangedEvent;
