namespace Lumavale.Tutorial;

/// <summary>Marks a part of a tutorial's target that doesn't widen the light around it: a halo, a tooltip.</summary>
public sealed class IgnoreFTUEEncapsulation : Component;
