/*
 * Carries finds from their tile to the word or the picture sets, and won coins to the counter.
 * ClaimTile and ClaimDuplicateLetter start these sequences: JumpOut brings a flyout out of the
 * tile, PlayTileFlyout takes it to its target, and PlayCoinFlyout follows where the find has a
 * claim. The flyouts are pooled copies, and CheckAndResetBoard holds the board's reset back while
 * one is in use. HideAllFlyouts cancels the token that the sequences share.
 */
using System.Numerics;
using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>All that flies over the beach.</summary>
public sealed partial class PNL_LotteryEventMain
{
    const string Impact = "OnImpact";
    const float SecondsCoinsLinger = 1;

    public required UI_LotteryEventTileFlyout tileFlyout;
    public required UI_LotteryCoinFlyout coinFlyout;
    public required ParticleSystem rewardImpactPFX;
    public required EventButtonGain TokenGain { get; set; }
    [NeedsAnimator(Parameters = [Impact])]
    public required Animator TokenAnimator { get; set; }
    [NeedsAnimator(Parameters = [Impact])]
    public required Animator coinWidgetAnimator;
    public required ShowHideTweenAnimator CoinWidget { get; set; }
    public required UILocLabelTextMesh coinWidgetLabel;
    public required SceneObject CoinTarget { get; set; }
    /// <summary>
    /// Time from tile to target, in the unit of Time.Delta. PlayTileFlyout divides by it, so it
    /// must be above zero.
    /// </summary>
    public float flyoutToPaytableDuration = .3f;

    /// <summary>Number of coin streams; only the newest moves the counter.</summary>
    int coinStreams;

    CopyPool<UI_LotteryEventTileFlyout> TileFlyouts => field ??= new(tileFlyout);

    CopyPool<UI_LotteryCoinFlyout> CoinFlyouts => field ??= new(coinFlyout);

    /// <summary>Hides all flyouts. The sequences that move them end at their next wait.</summary>
    public void HideAllFlyouts()
    {
        panelClosedCancellationTokenSource.Cancel();
        // A cancelled source stays cancelled, so without a new one the next sequences, such as
        // ResetBoard after a refresh, would end at their first wait.
        panelClosedCancellationTokenSource = new();
        Spades.HideAll();
        TileFlyouts.HideAll();
        CoinFlyouts.HideAll();
        CoinWidget.Object.SetActive(false);
    }

    /// <summary>
    /// The flyout is still shown on return. The caller must hide it when done, or the board can't
    /// reset.
    /// </summary>
    async Task<UI_LotteryEventTileFlyout> JumpOut(IILotteryEventTileData content, UI_LotteryEventBoardTile tile, CancellationToken token)
    {
        var flyout = TileFlyouts.Take();
        flyout.Object.Position = tile.Object.Position;
        flyout.Object.LocalScale = Vector2.One;
        flyout.content.Show(content);
        await flyout.Play(UI_LotteryEventTileFlyout.JumpsOut, token);
        return flyout;
    }

    async Task PlayLetterFlyout(LotteryEventLetterData letter, UI_LotteryEventBoardTile tile, CancellationToken token)
    {
        var flag = letters[letter.GetLetterIndex];
        await PlayTileFlyout(letter, tile, flag.Object, token);
        // Only after the landing, so that the letter doesn't show before it arrives. If the flight
        // is cut short, RefreshAll shows it from the record.
        flag.Refresh(letter.Letter, claimed: true);
    }

    /// <param name="imageSetRewardIndex">Number of pictures that were in the set before.</param>
    async Task PlayImageSetFlyout(LotteryEventImageData picture, int imageSetRewardIndex, UI_LotteryEventBoardTile tile, CancellationToken token)
    {
        var set = imageSets[picture.GetImageIndex];
        // The remainder keeps the index within the set: with three pictures, 2 leads to the last
        // place and 3 to the first again.
        await PlayTileFlyout(picture, tile, set.images[imageSetRewardIndex % set.images.Length].Object, token);
        set.Refresh(picture.RewardAmount, imageSetRewardIndex + 1);
    }

    async Task PlayTileFlyout(IILotteryEventTileData content, UI_LotteryEventBoardTile tile, SceneObject target, CancellationToken token)
    {
        var flyout = await JumpOut(content, tile, token);
        flyout.animator.Play(UI_LotteryEventTileFlyout.Flies);
        EventManager.Fire(this, new LotteryEvent_TileFlyoutBegin());
        var start = flyout.Object.Position;
        var end = target.Rect!.WorldBounds.Center;
        float endScale = content is LotteryEventLetterData ? flyout.LetterScale : flyout.PictureScale;
        for (float share = 0; share < 1;)
        {
            // The cap makes the last step end exactly on the target, however long the frame was.
            share = Math.Min(1, share + Time.Delta / flyoutToPaytableDuration);
            flyout.Object.Position = Vector2.Lerp(start, end, share);
            flyout.Object.LocalScale = new Vector2(float.Lerp(1, endScale, share));
            await Wait.NextFrame(token);
        }
        rewardImpactPFX.Object.Position = end;
        rewardImpactPFX.Play();
        Haptic();
        await flyout.Play(UI_LotteryEventTileFlyout.Lands, token);
        flyout.Object.SetActive(false);
    }

    /// <summary>Waits for the claim, then flies the coins to the counter.</summary>
    async Task PlayCoinFlyout(SceneObject start, LotteryFind find, CancellationToken token)
    {
        if (find.Claim is not { } claim) return;
        await Wait.Until(() => claim.IsCompleted, token);
        if (!await FSM_HubWorld.HasCome(claim, "The coins of the lottery")) return;
        // Taken only once the claim has succeeded, so a failed one doesn't stop an older stream
        // from moving the counter.
        int stream = ++coinStreams;
        int before = await claim;
        EventManager.Fire(this, new PartyQuest_Reward_GoldFlyoutEvent()); // only plays a sound, which several events share
        CoinWidget.Show();
        coinWidgetLabel.SetNumber(before);
        var flyout = CoinFlyouts.Take();
        flyout.Object.Position = start.Position;
        await flyout.Play(find.Coins, CoinTarget, PlayCoinCollectAnimation, token);
        // Not awaited, so that the set or the board can go on while the counter lingers.
        Run(HideCounter());

        void PlayCoinCollectAnimation(float share)
        {
            Haptic();
            coinWidgetAnimator.SetTrigger(Impact);
            // With 100 coins before and 50 won, a share of .5 shows 125. An older stream is
            // skipped, or the number would jump back.
            if (stream == coinStreams) coinWidgetLabel.SetNumber(before + (int)MathF.Round(find.Coins * share));
        }

        async Task HideCounter()
        {
            await Wait.Seconds(SecondsCoinsLinger, token);
            if (stream == coinStreams) CoinWidget.Hide();
        }
    }
}
