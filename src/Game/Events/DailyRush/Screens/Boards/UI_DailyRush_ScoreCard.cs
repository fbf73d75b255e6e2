using System.Numerics;
using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>One player of a leaderboard: a row, a place on the podium, or a card of the hub's widget. A template has only the parts that it needs.</summary>
public sealed class UI_DailyRush_ScoreCard : Component
{
    public required PF_Avatar playerAvatarIcon;
    public required UILocLabelTextMesh playerNameText, scoreText;
    public required TextLabel positionText;
    /// <summary>Shown for the player only.</summary>
    public SceneObject? playerContent;
    public Animator? rankUpAnimator;
    /// <summary>What this place wins in a week.</summary>
    public RewardRow? WeeklyRewards { get; set; }
    /// <summary>The box that this place wins in a month, with its tooltip.</summary>
    public SceneObject? chestTransform;
    public Tooltip? rewardTooltip;
    public RewardRow? tooltipRewards;
    /// <summary>The sparks that fly from the list to the podium.</summary>
    public ParticleSystem? podiumFlyoutObject;
    public float flyoutTime = 1;

    [NotAuthored]
    public Action? OnClick { get; set; }

    /// <summary>Shows a rival, or the player.</summary>
    /// <param name="position">The rank, from 0.</param>
    /// <param name="seed">Decides a rival's name and face.</param>
    public void SetUpFakePlayer(LeaderboardEntry entry, int position, int seed)
    {
        if (entry.isPlayer) playerNameText.Set("DailyRush_You");
        else playerNameText.SetTextDirectly(RandomNameGenerator.GetRandomNameNew(seed));
        if (entry.isPlayer) playerAvatarIcon.ShowPlayer();
        else playerAvatarIcon.ShowRival(seed);
        scoreText.SetNumber(entry.statisticValue);
        ShowRank(position);
        playerContent?.SetActive(entry.isPlayer);
        WeeklyRewards?.Show(DailyRushEventScriptable.Instance.leaderboardData.RewardOf(position)?.reward.Rewards ?? []);
        rankUpAnimator?.Rebind();
    }

    public void ShowRank(int position) => positionText.Text = $"{position + 1}";

    public void UI_OnClick() => OnClick?.Invoke();

    public void UI_OpenTooltip()
    {
        EventManager.Fire(this, new TooltipOpenedEvent());
        rewardTooltip?.Object.SetActive(true);
        rewardTooltip?.Show();
    }

    // ---- The climb ----

    /// <summary>Shows that this card has passed another.</summary>
    public void RankUp(int newRank)
    {
        EventManager.Fire(this, new DRLBPlankPassedPlankEvent());
        rankUpAnimator?.SetTrigger("Passed");
        ShowRank(newRank);
    }

    /// <summary>Celebrates the new rank at the end of the climb.</summary>
    public void PlayCardRankUpAnim() => rankUpAnimator?.SetBool("IncreaseRank", true);

    public void PodiumActivate() => rankUpAnimator?.SetBool("AlreadyTop3", true);

    /// <summary>Shakes the place that the player leaves for a better one.</summary>
    public void PodiumDeactivate() => rankUpAnimator?.SetBool("Deactivate", true);

    public void PodiumPlayerRankUp() => rankUpAnimator?.SetBool("Top3", true);

    /// <summary>Shrinks the row to a spark.</summary>
    public async Task PlayCardMoveToTop3Anim(CancellationToken token)
    {
        PodiumPlayerRankUp();
        await rankUpAnimator.WaitAnimationCompleteAsync(cancellationToken: token);
        token.ThrowIfCancellationRequested();
    }

    /// <summary>Flies sparks to this place on the podium, from <paramref name="start"/> in the world.</summary>
    public async Task PlayPodiumFlyout(Vector2 start, CancellationToken token)
    {
        if (podiumFlyoutObject is not { } sparks) return;
        sparks.Object.Position = start;
        sparks.Play();
        try
        {
            for (float share = 0; share < 1; share += Time.Delta / flyoutTime)
            {
                sparks.Object.Position = Vector2.Lerp(start, playerAvatarIcon.Object.Position, share * share);
                await Wait.NextFrame(token);
            }
        }
        finally { sparks.Stop(); }
        EventManager.Fire(this, new DRLBTop3SparkleLoopStartEvent());
    }
}
