namespace Lumavale.LevelFlow;

/// <summary>The player has switched between swiping and clicking two pieces.</summary>
public readonly record struct Match3ControlSchemeChangedEvent;
