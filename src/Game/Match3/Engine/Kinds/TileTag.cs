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

    /// <summary>A disco ball that strikes the piece beside this one does not hurt it.</summary>
    IgnoreAdjacentDamage = 7,

    PowerUpDamageOnly = 8,
    Climber = 9,
}
