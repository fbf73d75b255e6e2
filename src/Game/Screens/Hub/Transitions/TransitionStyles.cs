namespace Lumavale.Screens.Hub;

/// <summary>What the screen is covered with.</summary>
public enum TransitionStyles { Default, Match3 }
