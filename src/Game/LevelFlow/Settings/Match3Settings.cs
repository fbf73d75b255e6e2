using Lumavale.Match3;

namespace Lumavale.LevelFlow;

/// <summary>The settings as they are authored.</summary>
[Forgiving]
public sealed class Match3Settings : BaseMatch3Settings
{
    public override BoardSize MaxBoardViewSize { get; set => field = value is { Width: > 4, Height: > 4 } ? value : throw new ArgumentException($"{value} has no room for a board"); } = new(11, 13);
    public override TileColour[] EnabledTileColours { get; set; } = [.. Enum.GetValues<TileColour>().Except([TileColour.Wildcard])];
    [AtLeast(1)]
    public override int MaxRechargeableLives { get; set; } = 5;
    [AtLeast(1)]
    public override int LifeRechargeTime { get; set; } = 900;
    [AtLeast(1)]
    public override uint LifeRechargeCost { get; set; } = 100;
    [AtLeast(0)]
    public override int CompleteLevelCoins { get; set; } = 300;
    [AtLeast(1)]
    public override int TurnsPerEORBomb { get; set; } = 3;
    [AtLeast(0)]
    public override int WinStreakUnlockLevel { get; set; } = 32;
    public override Match3DifficultySettings[] LevelDifficultySettings { get; set; } = [];
    public override Match3WinStreakSettings[] WinStreakRewards { get; set; } = [];
    public override Match3LoseStreakSettings[] LoseStreakSettings { get; set; } = [];
    public override Match3ContinueSettings[] ContinueSettings { get; set; } = [];
    public override Match3BoosterSettings[] BoosterSettings { get; set; } = [];
    public override Match3BombSettings BombSettings { get; set; } = new();
    public override Match3BoosterUnlockSettings[] BoosterUnlockSettings { get; set; } = [];
    public override Match3ObstacleUnlockSettings[] ObstacleUnlockSettings { get; set; } = [];
    [AtLeast(0)]
    public override float EorSpawnerMaxNormalSpawnTime { get; set; } = 2;
    [AtLeast(0)]
    public override int EorSpawnerMaxNormalSpawns { get; set; } = 5;
    [AtLeast(0)]
    public override int EorSpawnerAreaCheck { get; set; } = 2;
    [AtLeast(0)]
    public override int EorSpawnerMaxDensity { get; set; } = 4;

    /// <summary>The game looks these up by their names and fails without one: for a row that is lost to a slip stands one that says nothing.</summary>
    protected override void OnLoaded()
    {
        Match3AssetLoader ??= Match3CatalogAssetLoader.Make();
        if (ContinueSettings.Length == 0) ContinueSettings = [new() { ContinueCost = 1200, ExtraMoves = 5 }];
        if (LoseStreakSettings.Length == 0) LoseStreakSettings = [new() { LoseNumber = 0 }];
        if (WinStreakRewards.Length == 0) WinStreakRewards = [new()];
        LevelDifficultySettings = Complete(LevelDifficultySettings, Enum.GetValues<Match3LevelDifficulty>(), row => row.Difficulty, difficulty => new() { Difficulty = difficulty });
        BoosterSettings = Complete(BoosterSettings, BoosterTypes.AllBoosterTypes.Concat(BoosterTypes.AllPregamePowerupTypes), row => row.BoosterId, id => new() { BoosterId = id });
        BoosterUnlockSettings = Complete(BoosterUnlockSettings, BoosterTypes.AllBoosterTypes, row => row.BoosterId, id => new() { BoosterId = id, UnlockLevel = 0 });
    }

    static T[] Complete<T, TName>(T[] rows, IEnumerable<TName> names, Func<T, TName> nameOf, Func<TName, T> make) =>
        [.. rows, .. names.Except(rows.Select(nameOf)).Select(make)];
}
