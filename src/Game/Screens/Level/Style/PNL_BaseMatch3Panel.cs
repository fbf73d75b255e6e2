using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Meta;

namespace Lumavale.Screens.Level;

/// <summary>
/// A panel that changes its look with the level's difficulty: its objects, its text colours, and every <see cref="DifficultyPicture"/> on it.
/// </summary>
public abstract class PNL_BaseMatch3Panel : UIPanel
{
    /// <summary>Objects that are shown only for this difficulty.</summary>
    public SceneObject[] NormalStyleContainers = [], HardStyleContainers = [], SuperHardStyleContainers = [];

    /// <summary>Colours of the <see cref="StyleLabels"/>.</summary>
    public Color NormalStyleColour = Color.White, HardStyleColor = Color.White, SuperHardStyleColor = Color.White;

    /// <summary>Fonts of the <see cref="FontStyleLabels"/>.</summary>
    public LocalisationTextDisplayStyleTypes NormalStyleFont, HardStyleFont, SuperHardStyleFont;

    public UILocLabelTextMesh[] StyleLabels = [], FontStyleLabels = [];

    public EventList OnNormal = new(), OnHard = new(), OnSuperHard = new();

    /// <summary>The level whose difficulty is shown; null for the player's level.</summary>
    [NotAuthored]
    public int? CustomMatch3Level { get; set; }

    /// <summary>Number of the player's level, or of the round in the endless mode.</summary>
    public static int CurrentLevelNumber => TriedLevel?.LevelID ?? Match3.NextLevelID;

    /// <summary>"Level 48" or "Round 3".</summary>
    public static LocStruct CurrentLevelTitle =>
        new(IEndlessModeService.Active == null ? "Level_Number" : "Level_Round", [LocSubstring.Number(CurrentLevelNumber)]);

    /// <summary>The level's difficulty; normal when there is no such level.</summary>
    public Match3LevelDifficulty Difficulty => Levels.GetDifficulty(CustomMatch3Level ?? CurrentLevelNumber);

    protected static GameSpecificMatch3Service Match3 => Service.Get<GameSpecificMatch3Service>();

    protected static IPlayerMatch3Data PlayerData => Match3.Match3Api.PlayerData;

    static GameSpecificMatch3LevelService Levels => Service.Get<GameSpecificMatch3LevelService>();

    /// <summary>The level that is played alone, as it stands in the track; null when none is, or when the track lacks it.</summary>
    static LevelCache? TriedLevel =>
        Match3TestLevel.IsInTestLevel
            ? Levels.CurrentLevelTrack.LevelCacheList.Find(level => level.LevelAssetGUID == Match3TestLevel.Instance!.TestLevel?.Key)
            : null;

    public void ShowStyle(Match3LevelDifficulty difficulty)
    {
        var (containers, colour, font, applied) = difficulty switch
        {
            Match3LevelDifficulty.hard => (HardStyleContainers, HardStyleColor, HardStyleFont, OnHard),
            Match3LevelDifficulty.superHard => (SuperHardStyleContainers, SuperHardStyleColor, SuperHardStyleFont, OnSuperHard),
            _ => (NormalStyleContainers, NormalStyleColour, NormalStyleFont, OnNormal),
        };
        foreach (var container in NormalStyleContainers.Concat(HardStyleContainers).Concat(SuperHardStyleContainers))
            container.SetActive(containers.Contains(container));
        foreach (var label in StyleLabels) label.TextColour = colour;
        foreach (var label in FontStyleLabels) label.AssignedFontStyle = font;
        foreach (var picture in Object.GetAllBelow<DifficultyPicture>(includeInactive: true)) picture.Show(difficulty);
        applied.Invoke();
    }

    /// <summary>Panels that call <see cref="ShowStyle"/> themselves leave this out.</summary>
    protected override void OnTurnOn() => ShowStyle(Difficulty);
}
