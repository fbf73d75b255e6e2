namespace Lumavale.Match3;

public enum TileTag
{
    StandardColour = 0,
    Bomb = 1,
    Obstacle = 2,
    Blocker = 3,
    BlockerDrop = 4,
    GravityCollectable = 5,
    UndestructableImmovable = 6,

    /// <summary>Not hurt when a disco ball strikes the piece beside it.</summary>
    IgnoreAdjacentDamage = 7,

    PowerUpDamageOnly = 8,
    Climber = 9,
}
