namespace Lumavale.Screens.Hub;

/// <summary>The player has pressed a face that is still locked.</summary>
public readonly record struct AvatarLockedTooltipEvent;
