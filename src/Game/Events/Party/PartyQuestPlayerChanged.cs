namespace Lumavale.Events;

/// <summary>Another player has signed in. Nothing of the previous player's quest may be shown any more.</summary>
public readonly record struct PartyQuestPlayerChanged;
