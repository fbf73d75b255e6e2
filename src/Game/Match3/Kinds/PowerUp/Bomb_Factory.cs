namespace Lumavale.Match3;

/// <summary>Makes the power-up that its file is called after.</summary>
public class Bomb_Factory : TileFactory
{
    /// <summary>In the order of the types.</summary>
    static readonly string[] files = ["homing", "bomb", "rocket-horizontal", "rocket-vertical", "disco-ball"];

    public BombType BombType { get; set; }

    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default) =>
        new Bomb_Tile(BombType, TileArchetype, position, StartingHealth, entry);

    /// <summary>Also when the file can't be read.</summary>
    public static Bomb_Factory Of(BombType type) => Assets.LoadOrDefault<Bomb_Factory>("kinds/power-ups/" + files[(int)type]);

    protected override void OnLoaded()
    {
        if (Array.IndexOf(files, Key[(Key.LastIndexOf('/') + 1)..]) is >= 0 and var type) BombType = (BombType)type;
        Kind ??= Bomb_TileArchetype.Shared;
        base.OnLoaded();
    }
}
