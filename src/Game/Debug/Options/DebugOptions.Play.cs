using Lumavale.Match3;
using Lumavale.Match3.View;
using Lumavale.Screens.Level;

namespace Lumavale.Debugging;

// The dynamic difficulty, and the game that plays itself. All these settings last until the program ends.
public sealed partial class DebugOptions
{
    const string DLD = "DLD", Autoplay = "Autoplay";

    [Listed(DLD, "Wins in a row; -1 for the real number")]
    public int WinStreakOverride { get => Dynamic.WinStreakOverride; set => Dynamic.WinStreakOverride = value; }

    [Listed(DLD, "Losses in a row; -1 for the real number")]
    public int LoseStreakOverride { get => Dynamic.LoseStreakOverride; set => Dynamic.LoseStreakOverride = value; }

    [Listed(DLD, "Step of difficulty whose chance is set below")]
    public int HardSpawnerStepSelection { get; set => field = IndexIn(Dynamic.globalSettings.DifficultyIncreaseSteps, value); }

    [Listed(DLD, "Dynamic level difficulty: adapts levels to the player")]
    public bool DLDEnabled { get => Dynamic.globalSettings.DLDSystemEnabled; set => Dynamic.globalSettings.DLDSystemEnabled = value; }

    /// <summary>Some colours gain the weight that others lose, so it is an increase as well as a decrease.</summary>
    [Listed(DLD, "Change of the colours' weights in easier levels", Step = .05)]
    public float DLDEasementSpawnRateDecrease
    {
        get => Dynamic.globalSettings.EasySpawnRateIncrease;
        set => Dynamic.globalSettings.EasySpawnRateIncrease = value;
    }

    [Listed(DLD, "Chance to avoid a neighbour's colour", Step = .05)]
    public float HardSetSpawnerBlockChance { get => HardStep.DifficultyIncreaseSpawnerChance; set => HardStep.DifficultyIncreaseSpawnerChance = value; }

    [Listed(DLD, "The same chance for the first range of levels", Step = .05)]
    public float DefaultSpawnerBlockChance { get => Dynamic.levelChanceProfiles[0].SpawnChance; set => Dynamic.levelChanceProfiles[0].SpawnChance = value; }

    [Listed(DLD, "Seconds for which the colour is avoided", Step = .05)]
    public float SpawnerBlockTime
    {
        get => Dynamic.globalSettings.DifficultyIncreaseSpawnerTime;
        set => Dynamic.globalSettings.DifficultyIncreaseSpawnerTime = value;
    }

    [Listed(DLD, "-1 for easier levels, 1 for harder, 0 for off")]
    public int DifficultyOverride { get => Dynamic.OverriddenModifier; set => Dynamic.OverriddenModifier = Math.Clamp(value, -1, 1); }

    [Listed(DLD)]
    public string Difficulty => Dynamic.FinalModifier switch { -1 => "Easy", 0 => "Default", 1 => "Hard", _ => "Unknown" };

    [Listed(Autoplay, "Makes the largest match, and ignores the goals")]
    public bool UseFastAI { get => Autoplayer.UseFastAI; set => Autoplayer.UseFastAI = value; }

    [Listed(Autoplay, "First level to play; changes the player's level", Min = 1)]
    public int StartLevel { get => Autoplayer.StartLevel; set => Autoplayer.StartLevel = value; }

    [Listed(Autoplay, "Also does the weddings' tasks")]
    public bool PlayTasks
    {
        get => Autoplayer.AutoplayMode.HasFlag(AutoplayModes.Tasks);
        set => Autoplayer.AutoplayMode = value ? Autoplayer.AutoplayMode | AutoplayModes.Tasks : Autoplayer.AutoplayMode & ~AutoplayModes.Tasks;
    }

    [Listed(Autoplay, "Last level to play", DisplayName = "End Level", Min = 1)]
    public int EndLevelLevel { get => Autoplayer.EndLevel; set => Autoplayer.EndLevel = value; }

    [Listed(Autoplay, "Starts again after the last level")]
    public bool LoopForever { get => Autoplayer.LoopForever; set => Autoplayer.LoopForever = value; }

    [Listed(Autoplay, "Shows the autoplay's controls in a level")]
    public bool Match3StressTester
    {
        get;
        set
        {
            field = value;
            PNL_Match3.Instance.ToggleStressTester(value);
        }
    }

    static DynamicDifficultyService Dynamic => Service.Get<DynamicDifficultyService>();

    static AutoplayService Autoplayer => Service.Get<AutoplayService>();

    DifficultyIncreaseStep HardStep => Dynamic.globalSettings.DifficultyIncreaseSteps[HardSpawnerStepSelection];

    [Listed(DLD, "Shows or hides the difficulty's data over a level", ClosesConsole = true)]
    public void OpenDynamicDifficultyDebugPanel()
    {
        if (Panels.PanelIsActive(UIPanelIds.DynamicDifficultyDebug)) Panels.Hide(UIPanelIds.DynamicDifficultyDebug);
        else Panels.Show(UIPanelIds.DynamicDifficultyDebug);
    }

    [Listed(Autoplay, ClosesConsole = true)]
    public void StartAutoplay() => Autoplayer.StartAutoplay();

    [Listed(Autoplay)]
    public void StopAutoplay() => Autoplayer.StopAutoplay();

    /// <summary>The nearest index that the list has.</summary>
    static int IndexIn<T>(IReadOnlyCollection<T> list, int wanted) => Math.Max(0, Math.Min(wanted, list.Count - 1));
}
