namespace Lumavale.Screens.Level;

/// <summary>The last goal has got its tick. The board may still be moving.</summary>
public readonly record struct AllGoalsMetEvent;
