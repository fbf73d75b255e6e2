namespace Lumavale.Match3;

public enum CellTag
{
    Lock = 0,
    Petal = 1,
    Collectable = 2,
    Obstacle = 3,
    DamageSpreadable = 4,
    Blocker = 5,
    Layout = 6,
    IceCarpet = 7,
    TakesIndirectFromDiscoBall = 8,
}
