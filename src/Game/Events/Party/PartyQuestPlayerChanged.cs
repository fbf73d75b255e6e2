namespace Lumavale.Events;

/// <summary>Another player has signed in, and nothing of the last one's quest is to be shown.</summary>
public readonly record struct PartyQuestPlayerChanged;
