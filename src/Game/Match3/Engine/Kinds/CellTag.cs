namespace Lumavale.Match3;

public enum CellTag
{
    Lock = 0,
    Petal = 1,
    Collectable = 2,
    Obstacle = 3,

    /// <summary>Power-ups that go off there spread the cell.</summary>
    DamageSpreadable = 4,

    Blocker = 5,

    /// <summary>Ground: where it lies, an authored level needs no plain floor.</summary>
    Layout = 6,

    IceCarpet = 7,

    /// <summary>A disco ball that strikes a piece beside the cell hurts the cell, too.</summary>
    TakesIndirectFromDiscoBall = 8,
}
