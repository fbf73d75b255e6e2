using Lumavale.Match3;

namespace Lumavale.LevelFlow;

/// <summary>Finds the levels of the game by their numbers.</summary>
[DependsOn(typeof(Match3Service))]
public sealed class GameSpecificMatch3LevelService : Match3LevelService
{
    Match3Service match3Service = null!;

    Match3AssetLoader Loader => match3Service.settings.Match3AssetLoader!;

    public Match3LevelTrack CurrentLevelTrack => Loader.GetCurrentMainTrack() ?? throw new InvalidOperationException("There is no track of levels");

    /// <summary>Loads the level with this number or, where a developer has chosen one, that one. After the last one the first comes again.</summary>
    public async Task<Match3Level?> LoadLevel(int levelID, int seed)
    {
        (CurrentLevel, CurrentLevelIndex, LevelSeed) = (null, levelID, seed);
        return CurrentLevel = Match3TestLevel.IsInTestLevel
            ? Match3TestLevel.Instance!.TestLevel
            : await Loader.LoadAsset<Match3Level>(CurrentLevelTrack.GetMatch3LevelAssetID((levelID - 1) % CurrentLevelTrack.LevelCount + 1));
    }
}
