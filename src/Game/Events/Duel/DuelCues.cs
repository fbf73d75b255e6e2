namespace Lumavale.Events;

/// <summary>The player has been shown how the duel stands.</summary>
public readonly record struct VersusEventScoreSeen;

// Events that play the duel's sounds.

public readonly record struct VersusEvent_PlayerWinOpen;

public readonly record struct VersusEvent_PlayerLoseOpen;

public readonly record struct VersusEvent_OpponentSearchStart;

public readonly record struct VersusEvent_OpponentSearchEnd;

public readonly record struct VersusEvent_EOR_ProgressAppear;

public readonly record struct VersusEvent_EOR_CupcakeHit;

public readonly record struct VersusEvent_EOR_FinalCupcake;
