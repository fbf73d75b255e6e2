namespace Lumavale.Screens.Level;

/// <summary>
/// The win streak after a level. Its chests stand side by side, and the one that was reached is the largest. The bar moves on only once for each win.
/// </summary>
public sealed class UI_M3_EOR_WinStreak : WinStreakWidget
{
    /// <summary>The pictures of one tier.</summary>
    public sealed class IconData
    {
        /// <summary>Shown for the tier that the streak has reached.</summary>
        public SceneObject? SelectionPFX, SelectedImage;

        /// <summary>Shown for the tiers below that.</summary>
        public SceneObject? OpenedImage;

        /// <summary>Shown for all tiers except the one that was reached.</summary>
        public SceneObject? DeselectedImage;
    }

    const string Touched = nameof(Touched);
    const float SliderSeconds = 1;

    public required List<IconData> WinStreakSelection;
    public required Curve SliderCurve;

    /// <summary>Shakes the lock.</summary>
    [NeedsAnimator(Parameters = [Touched])]
    public required Animator Animator;

    public override void BindWinStreak()
    {
        bool isNew = Match3.NewStreakFlag;
        // The win that unlocks the streak doesn't count for it. The player's level may already have gone up, so the won level decides.
        bool isUnlocked = isNew ? Match3.LevelCompleteLevelData.LevelID >= Match3.Match3Settings.WinStreakUnlockLevel : IsUnlocked;
        int streak =
            !isUnlocked ? 0
            : isNew ? Match3.PreviousWinStreak + 1
            : Match3.Match3Api.PlayerData.CurrentStreak;
        Match3.NewStreakFlag = false;
        Show(isUnlocked, streak);
        if (isNew && streak > 0) AnimateSlider((streak - 1f) / FullStreak, streak / (float)FullStreak).Forget("The bar of the win streak");
    }

    public override void Show(bool isUnlocked, int streak)
    {
        base.Show(isUnlocked, streak);
        int selected = Math.Min(streak, WinStreakSelection.Count) - 1;
        foreach (var (index, tier) in WinStreakSelection.Index())
        {
            tier.SelectionPFX?.SetActive(index == selected);
            tier.SelectedImage?.SetActive(index == selected);
            tier.OpenedImage?.SetActive(index < selected);
            tier.DeselectedImage?.SetActive(index != selected);
        }
    }

    public override void UI_CntrFashionBoost()
    {
        if (LockedContainer.ActiveSelf) Animator.SetTrigger(Touched);
        else base.UI_CntrFashionBoost();
    }

    async Task AnimateSlider(float start, float end)
    {
        for (float time = 0; time < SliderSeconds; time += Time.Delta)
        {
            WinStreakSlider.Value = float.Lerp(start, end, Math.Clamp(SliderCurve.Evaluate(time / SliderSeconds), 0, 1));
            await Wait.NextFrame();
        }
        WinStreakSlider.Value = end;
    }
}
