namespace Lumavale.Screens.Level;

/// <summary>The win streak before a level: the chest with what it will bring. The first time, its lock comes off.</summary>
public sealed class UI_M3_PreGame_WinStreak : WinStreakWidget
{
    const string Unlocks = nameof(Unlocks);

    public required TextLabel BarText;

    /// <summary>By the streak: closed, then open with one, two and three gifts.</summary>
    public required SceneObject[] Chests;

    /// <summary>Shines while a streak runs.</summary>
    public required SceneObject PfxObject;

    /// <summary>Sparkles on a full bar.</summary>
    public required SceneObject SliderSpriteFullObj;

    [NeedsAnimator(States = [Unlocks])]
    public required Animator UnlockedAnim;

    /// <summary>What the tooltip shows for a kind of power-up; each is named after its kind.</summary>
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
        await Wait.NextFrame(); // its animator has started by then
        UnlockedAnim.Play(Unlocks);
        await Wait.Until(() => !UnlockedAnim.IsPlaying);
        if (IsOn) BindWinStreak();
    }
}
