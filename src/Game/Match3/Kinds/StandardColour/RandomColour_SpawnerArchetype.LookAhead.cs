namespace Lumavale.Match3;

// Looks ahead, for whoever wants to plan a cascade; the game itself doesn't yet. A copy of the board is filled with pieces that have no colour yet. It shows
// which of them would complete a line, and in which colour. What is found can be planned with RandomColour_Spawner.AddPendingSpawn.
public sealed partial class RandomColour_SpawnerArchetype
{
    /// <summary>A piece whose colour is still open.</summary>
    public sealed class ProxyTile(BaseTileArchetype kind, BoardPosition position, uint spawnTick) : Tile(kind, position, 1, BoardSize.One)
    {
        public BoardPosition SpawnPosition { get; } = position;

        public uint SpawnTick { get; } = spawnTick;
    }

    public sealed class ProxyTileArchetype : TileArchetype<ProxyTile>
    {
        public ProxyTileArchetype()
        {
            CanFallDiagonal = true;
            AoEDoesOneDamage = true;
            SwapType = TileSwapType.Fixed;
            CollectGoalWhenRemoved = false;
            AutoFireDamagedEvent = false;
        }
    }

    /// <summary>Fills a board with pieces whose colour is open, and lists them in their order.</summary>
    public sealed class Proxy_SpawnerArchetype : SpawnerArchetype<Spawner>
    {
        readonly ProxyTileArchetype tileArchetype = new();

        public List<ProxyTile> SpawnedTiles { get; } = [];

        protected override bool CanSpawnTile(Spawner spawner, BoardPosition position, BoardState board) => true;

        protected override Tile SpawnTile(Spawner spawner, BoardPosition position, BoardState board)
        {
            SpawnedTiles.Add(new(tileArchetype, position, board.TickCount));
            return SpawnedTiles[^1];
        }

        protected override IReadOnlyList<PossibleFactoryContainer> GetPossibleTileFactories(Match3Level level, Spawner spawner) =>
            throw new NotSupportedException();
    }

    /// <summary>
    /// Finds the first line of three that pieces of one colour make together with open ones. The search goes column by column, from the bottom; in the
    /// top row it looks only downwards. Returns the factory of the colour and the open pieces; null when there is no such line.
    /// </summary>
    public (StandardColour_TileFactory Factory, ProxyTile[] Tiles)? FindPotentialMatch(BoardState lookAhead)
    {
        for (int x = 0; x < lookAhead.Tiles.Width; x++)
        {
            for (int y = lookAhead.Tiles.Height - 1; y >= 0; y--)
            {
                if (y > 0 && FindIn((x, y), (1, 0)) is { } across) return across;
                if (FindIn((x, y), (0, 1)) is { } down) return down;
            }
        }
        return null;

        (StandardColour_TileFactory, ProxyTile[])? FindIn(BoardPosition start, BoardPosition step)
        {
            var openTiles = new List<ProxyTile>();
            TileColour? colour = null;
            var position = start;
            for (int i = 0; i < 3; i++)
            {
                lookAhead.Positioning.TryGetTileAtPosition(position, out var tile);
                if (tile is ProxyTile proxy) openTiles.Add(proxy);
                else if (tile is StandardColour_Tile piece && (colour ?? piece.Colour) == piece.Colour) colour = piece.Colour;
                else return null;
                position += step;
            }
            if (openTiles.Count == 0 || colour is not { } wanted || !lookAhead.LevelProperties.AvailableColours.Contains(wanted)) return null;
            return Array.Find(TileFactories, factory => factory.Colour == wanted) is { } found ? (found, [.. openTiles]) : null;
        }
    }
}
