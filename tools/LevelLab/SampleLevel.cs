using Lumavale.Match3;

namespace Lumavale.LevelLab;

/// <summary>A small level with everything that a level file can hold.</summary>
public static class SampleLevel
{
    public static Match3Level Create()
    {
        var floor = Assets.Load<CellFactory>("kinds/floor/floor");
        var red = Assets.Load<TileFactory>("kinds/colours/red");
        var rocket = Assets.Load<TileFactory>("kinds/power-ups/rocket-vertical");
        var preset = new Match3ObstaclePreset { RelatedFactory = red, ParameterValues = ["2", "", "Red"] }; // red ignores these values
        var pattern = new Match3SpawnerPatternPreset
        {
            PatternItems = [new() { SpawnFactory = rocket, SpawnCount = 2 }, new() { SpawnFactory = red, Preset = preset }],
        };
        return new()
        {
            Name = "Sample",
            Difficulty = Match3LevelDifficulty.hard,
            FixedSeed = -1, // a seed like any other: only 0 stands for none
            InitialSpawnColourTiles = [new(TileColour.Wildcard, 0.25f)],
            Cells = [.. from x in Enumerable.Range(0, 6) from y in Enumerable.Range(0, 6) select new LevelCell(new(x, y, 0), floor)],
            Tiles = [new((0, 0), red, "Red/2"), new((1, 0), red, Preset: preset), new((2, 0), rocket)],
            Walls = [new((1, 1), Horizontal: true), new((2, 1), Horizontal: false)],
            PreventShufflePositions = [(0, 0)],
            Goals =
            [
                null,
                new CollectColourTiles_Goal { Targets = [new(TileColour.Red, 12), new(TileColour.Blue, 300)] },
                new CollectTiles_Goal { Targets = [new(rocket.TileArchetype, 1), new(null, 3)] },
                new CollectCells_Goal { Targets = [new(floor.CellArchetype, 0)] },
            ],
            Spawners =
            [
                Spawner<RandomColour_Spawner>("kinds/colours/spawner", (4, 0)),
                null,
                Spawner<ColourLimited_Spawner>("kinds/colours/limited-spawner", (0, 0), spawner =>
                {
                    spawner.SpawnCount = 12;
                    spawner.AvailableColours = [TileColour.Blue, TileColour.Red];
                }),
                Spawner<Scripted_Spawner>("kinds/spawners/script", (1, 0), spawner => spawner.SpawnList = [red, null, rocket]),
                Spawner<Pattern_Spawner>("kinds/spawners/pattern", (2, 0), spawner =>
                {
                    spawner.Pattern = pattern;
                    spawner.IndependentSpawnPoints = true;
                }),
                Spawner<Parameter_Scripted_Spawner>("kinds/spawners/parameters", (3, 0), spawner =>
                {
                    spawner.SpawnInfinite = true;
                    spawner.PropertyConfigurations = [new(preset, red), new(null, rocket)];
                }),
            ],
            Sections = [new((0, 3)) { ProgressionConditions = [new DropGravityCollectable_Condition { DropCount = 1 }] }, null, new()],
        };
    }

    static T Spawner<T>(string kind, BoardPosition entry, Action<T>? fill = null) where T : Spawner, new()
    {
        var spawner = new T { SpawnerArchetype = Assets.Load<BaseSpawnerArchetype>(kind), EntryRegions = new() { Points = [entry] }, Priority = entry.X };
        fill?.Invoke(spawner);
        return spawner;
    }
}
