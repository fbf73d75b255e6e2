namespace Lumavale.Screens.Level;

/// <summary>The win streak before a level. It shows the chest with the gifts of the next level, and plays an animation when the streak is unlocked.</summary>
public sealed class UI_M3_PreGame_WinStreak : WinStreakWidget
{
    const string Unlocks = nameof(Unlocks);

    public required TextLabel BarText;

    /// <summary>Chests for a streak of 0 (closed) to 3 (open, with three gifts).</summary>
    public required SceneObject[] Chests;

    /// <summary>A shine around the chest, for a streak above 0.</summary>
    public required SceneObject PfxObject;

    /// <summary>Sparkles on the bar when it is full.</summary>
    public required SceneObject SliderSpriteFullObj;

    [NeedsAnimator(States = [Unlocks])]
    public required Animator UnlockedAnim;

    /// <summary>The tooltip's entries, one for each kind of power-up. Each has the name of its kind.</summary>
    public required SceneObject[] TooltipContainers;

    public required UIButton TooltipButton;

    public override void BindWinStreak()
    {
        var api = Match3.Match3Api;
        Show(IsUnlocked, IsUnlocked ? api.PlayerData.CurrentStreak : 0);
        if (api.UnlockedWinStreakFlag) PlayUnlock().Forget("Unlocking the win streak");
    }

    public override void Show(bool isUnlocked, int streak)
    {
        base.Show(isUnlocked, streak);
        int tier = Math.Clamp(streak, 0, FullStreak);
        for (int i = 0; i < Chests.Length; i++) Chests[i].SetActive(isUnlocked && i == tier);
        BarText.Text = $"{tier} / {FullStreak}";
        PfxObject.SetActive(tier > 0);
        SliderSpriteFullObj.SetActive(tier == FullStreak);

        var gifts = Match3.Match3Settings.WinStreakRewards.Take(streak).SelectMany(reward => reward.BoosterIds).ToHashSet();
        foreach (var entry in TooltipContainers) entry.SetActive(gifts.Contains(entry.Name));
        TooltipButton.Interactable = TooltipContainers.Any(entry => entry.ActiveSelf);
    }

    async Task PlayUnlock()
    {
        Match3.Match3Api.UnlockedWinStreakFlag = false;
        foreach (var chest in Chests) chest.SetActive(false);
        LockedContainer.SetActive(true);
        await Wait.NextFrame(); // by then its animator has started
        UnlockedAnim.Play(Unlocks);
        await Wait.Until(() => !UnlockedAnim.IsPlaying);
        if (IsOn) BindWinStreak();
    }
}
