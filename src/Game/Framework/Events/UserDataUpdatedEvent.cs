namespace Lumavale.Framework;

/// <summary>The player's inventory, currencies or saved data changed.</summary>
public readonly record struct UserDataUpdatedEvent;
