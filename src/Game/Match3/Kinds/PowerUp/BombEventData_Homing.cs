namespace Lumavale.Match3;

/// <summary>Tells a view which flyer of a power-up it draws.</summary>
public readonly record struct BombEventData_Homing(int FlyoutIndex);
