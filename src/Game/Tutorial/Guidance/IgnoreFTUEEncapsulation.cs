namespace Lumavale.Tutorial;

/// <summary>Marks a part of a tutorial's target, such as a halo or a tooltip, that doesn't widen the opening in the dark around it.</summary>
public sealed class IgnoreFTUEEncapsulation : Component;
