namespace Lumavale.LevelLab;

/// <summary>Makes levels by chance: holes, passages, walls, free floor, power-ups, and on some boards pieces that fall every way.</summary>
sealed class RandomLevels
{
    readonly CellFactory floor = Assets.Load<CellFactory>("kinds/floor/floor"), passage = Assets.Load<CellFactory>("kinds/floor/passage");
    readonly CellFactory[] turned = [.. new[] { "up", "left", "right" }.Select(way => Assets.Load<CellFactory>("kinds/floor/flows-" + way))];
    readonly TileFactory anyColour = Assets.Load<TileFactory>("kinds/colours/any");
    readonly TileFactory[] powerUps = [.. Assets.LoadAll<Bomb_Factory>("kinds/power-ups")];
    readonly BaseSpawnerArchetype spawner = Assets.Load<BaseSpawnerArchetype>("kinds/colours/spawner");

    public Match3Level Create(RandomStream chance)
    {
        var (width, height) = (chance.NextInt(3, 10), chance.NextInt(3, 10));
        var (holes, passages, walls, free) = (chance.NextFloat() / 4, chance.NextFloat() / 6, chance.NextFloat() / 6, chance.NextFloat() / 4);
        var (turns, toys) = (chance.NextInt(4) == 0 ? 0.2f : 0, chance.NextInt(4) == 0 ? 0.5f : 0.05f);
        var level = new Match3Level
        {
            Name = "by chance",
            AvailableColourTiles = [.. Enumerable.Range(0, chance.NextInt(4, 7)).Select(colour => new AvailableColour((TileColour)colour, 0.5f + chance.NextFloat()))],
            Goals = [new CollectColourTiles_Goal { Targets = [new(TileColour.Red, 20), new(TileColour.Green, 20)] }],
            Spawners = [new RandomColour_Spawner { SpawnerArchetype = spawner, EntryRegions = new() { Points = [.. Enumerable.Range(0, width).Select(x => new BoardPosition(x, 0))] } }],
        };
        var (cells, tiles, wallsMade) = (new List<LevelCell>(), new List<LevelTile>(), new List<LevelWall>());
        for (var x = 0; x < width; x++)
        {
            for (var y = 0; y < height; y++)
            {
                if (Happens(walls)) wallsMade.Add(new((x, y), chance.NextBool()));
                // The corners stay, so that the board is as large as it was meant to be.
                if ((x, y) != (0, 0) && (x, y) != (width - 1, height - 1) && Happens(holes)) continue;
                var ground = Happens(passages) ? passage : Happens(turns) ? turned[chance.NextInt(turned.Length)] : floor;
                cells.Add(new(new(x, y, 0), ground));
                if (ground != passage && !Happens(free)) tiles.Add(new((x, y), Happens(toys) ? powerUps[chance.NextInt(powerUps.Length)] : anyColour));
            }
        }
        (level.Cells, level.Tiles, level.Walls) = ([.. cells], [.. tiles], [.. wallsMade]);
        return level;

        bool Happens(float share) => chance.NextFloat() < share;
    }
}
