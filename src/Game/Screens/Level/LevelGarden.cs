using Lumavale.LevelFlow;

namespace Lumavale.Screens.Level;

/// <summary>The picture behind the board. After some levels the player comes to the next garden.</summary>
public sealed class LevelGarden : Component
{
    public required Picture[] Gardens { get; set; }

    public int LevelsInEach { get; set; } = 5;

    protected override void OnCreate()
    {
        var levels = Service.Get<GameSpecificMatch3LevelService>();
        var place = levels.CurrentLevelTrack.LevelCacheList.FindIndex(level => level.LevelAssetGUID == levels.CurrentLevel?.Key);
        Get<Sprite>()!.Picture = Gardens[Math.Max(0, place) / LevelsInEach % Gardens.Length];
    }
}
