namespace Lumavale.Tutorial;

/// <summary>Marks the place inside a tutorial's target at which hand and arrow point.</summary>
public sealed class FTUEHandTarget : Component;
