namespace Lumavale.Match3;

/// <summary>Something was done to a piece. Only some kinds send this; a sound can listen.</summary>
public readonly record struct Au_Match3TileBaseEvent(Au_TileTypes ItemId, Au_TileAction Action);

/// <summary>The number can be the value of a sound's parameter.</summary>
public enum Au_TileTypes
{
    Bomb = 0,
    HomingBomb = 1,
    LargeBomb = 2,
    DiscoBallBomb = 3,
    VerticalRowBomb = 4,
    HorizontalRowBomb = 5,
    StandardColour = 6,
    Box = 7,
    MixingPot = 8,
    GravitySwap = 9,
    BlockerDrop = 10,
    BombDamageOnly = 11,
    CollectionBasket = 12,
    FixedCollectable = 13,
    Impenetrable = 14,
    Lock = 15,
    Petal = 16,
    SpreadablePetal = 17,
    HiddenCollectable = 18,
    ConveyorBelt = 19,
    Assist = 20,
    GravityCollectable = 21,
    SpiralBomb = 22,
    MakeupCase = 23,
    TurnBomb = 24,
    None = 25,
}

public enum Au_TileAction
{
    Created = 0,
    Turn = 1,
    Damaged = 2,
    Destroyed = 3,
    Collected = 4,
    TickOnCountdown = 5,
    LastTickOnCountdown = 6,
    Explode = 7,
}
