using Lumavale.LevelFlow;

namespace Lumavale.Screens.Level;

/// <summary>
/// The common part of the two displays of the win streak: a bar, a locked look, and a button that opens the explanation. Each reads the player's record when it
/// is switched on.
/// </summary>
public abstract class WinStreakWidget : Component
{
    /// <summary>The streak at which the bar is full.</summary>
    protected const int FullStreak = 3;

    public required UISlider WinStreakSlider;
    public required SceneObject InfoButton, LockedContainer;

    /// <summary>Names the level that unlocks the streak.</summary>
    public required UILocLabelTextMesh LockedLabel;

    protected static GameSpecificMatch3Service Match3 => Service.Get<GameSpecificMatch3Service>();

    protected static bool IsUnlocked => Match3.Match3Api.PlayerData.CurrentMatch3Level >= Match3.Match3Settings.WinStreakUnlockLevel;

    public abstract void BindWinStreak();

    /// <summary>Opens the explanation of the win streak, which some names call the fashion boost.</summary>
    public virtual void UI_CntrFashionBoost()
    {
        if (IsUnlocked) UIPanel.UIPanelService.Show(Match3PanelIDs.WinStreakInfoPanel);
    }

    /// <summary>Shows this streak. <see cref="BindWinStreak"/> calls it with the player's own.</summary>
    public virtual void Show(bool isUnlocked, int streak)
    {
        WinStreakSlider.Object.SetActive(isUnlocked);
        InfoButton.SetActive(isUnlocked);
        LockedContainer.SetActive(!isUnlocked);
        LockedLabel.Object.SetActive(!isUnlocked);
        LockedLabel.Set("Booster_Locked", [LocSubstring.Number(Match3.Match3Settings.WinStreakUnlockLevel)]);
        WinStreakSlider.Value = streak / (float)FullStreak;
    }

    protected override void OnEnable() => BindWinStreak();
}
