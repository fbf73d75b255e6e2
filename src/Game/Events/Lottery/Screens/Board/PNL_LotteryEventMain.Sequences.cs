using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>What follows a purchase: the digging, the way of the find, its prize, and a new board when this one is dug up.</summary>
public sealed partial class PNL_LotteryEventMain
{
    const string ResetTrigger = "ResetBoard", ResetState = "Anim_Honeymoon_Board_Reset", NewWord = "NewWord";

    /// <summary>Time until the wave hides all tiles.</summary>
    const float SecondsToCoverBoard = .5f;

    [NeedsAnimator(Parameters = [ResetTrigger])]
    public required Animator boardAnimator;
    [NeedsAnimator(Parameters = [NewWord])]
    public required Animator newWordAnimator;
    public required UI_LotteryEventTileReveal revealTilePFX;

    CopyPool<UI_LotteryEventTileReveal> Spades => field ??= new(revealTilePFX);

    async Task PurchaseTile(LotteryEvents.LotteryEventTilePurchased bought, CancellationToken token)
    {
        try
        {
            RefreshTokens();
            var spade = Spades.Take();
            spade.Object.Position = boardTiles[bought.TileIndex].Object.Position;
            await spade.RevealTile(token);
        }
        finally { bought.OnClaimedCallback?.Invoke(); } // the tap itself has claimed the find
    }

    async Task ClaimTile(LotteryEvents.LotteryEventTileClaimed claimed, CancellationToken token)
    {
        Lottery.ClaimWordReward(); // before the last letter flies, because the player may leave meanwhile
        if (!IsOpen) return;
        var tile = boardTiles[claimed.TileIndex];
        var find = tile.Find.GetValueOrDefault();
        EventManager.Fire(this, new LotteryEvent_TileClaimed());
        if (claimed.TileData is LotteryEventImageData picture)
        {
            await PlayImageSetFlyout(picture, claimed.RewardIndex, tile, token);
            if (find.Claim != null) await ClaimImageSetMatch(picture, find, token);
        }
        else if (claimed.TileData is LotteryEventLetterData letter)
        {
            bool completesWord = Lottery.IsWordComplete;
            await PlayLetterFlyout(letter, tile, token);
            if (completesWord)
            {
                await ClaimWordMatch();
                return;
            }
        }
        await CheckAndResetBoard(token);
    }

    async Task ClaimImageSetMatch(LotteryEventImageData picture, LotteryFind find, CancellationToken token)
    {
        var set = imageSets[picture.GetImageIndex];
        await PlayCoinFlyout(set.coinRoot, find, token);
        await set.ResetImageSet(token);
        set.RefreshImageSetIcons(Record.ClaimedImageAmounts[picture.GetImageIndex]);
    }

    async Task ClaimDuplicateLetter(LotteryEvents.LotteryEventDuplicateLetter twice, CancellationToken token)
    {
        if (!IsOpen) return;
        var tile = boardTiles[twice.TileIndex];
        var find = tile.Find.GetValueOrDefault();
        EventManager.Fire(this, new LotteryEvent_TileReveal());
        var flyout = await JumpOut(twice.TileData, tile, token);
        await flyout.Play(UI_LotteryEventTileFlyout.Shatters, token);
        Haptic();
        await PlayCoinFlyout(tile.Object, find, token);
        flyout.Object.SetActive(false);
        await CheckAndResetBoard(token);
    }

    /// <summary>Celebrates a complete word over the hub; then the board comes back with the next word. Meanwhile the board still counts as in use.</summary>
    async Task ClaimWordMatch()
    {
        // An open offer comes first. When the offer closes, it refreshes the board, which calls this method again.
        if (!IsOpen || !Lottery.IsWordComplete || UIPanelService.ActivePanels.Contains(UIPanelIds.LotteryEventOutOfCurrency)) return;
        Lottery.ClaimWordReward();
        var word = Lottery.CurrentWordData;
        var claim = Lottery.WordClaim;
        Lottery.FinishWord();
        await ShowAfter(async () =>
        {
            ReportButton("Closed", "lottery_ended", includeEventInformation: true);
            ReturnToHub();
            var gift = UIPanelService.GetPanel<PNL_LotteryEventRewardClaim_Word>(UIPanelIds.LotteryEventRewardClaim_Word);
            gift.Refresh(word, Lottery.WordMatchRewardData);
            await FSM_HubWorld.PresentPrize(gift, claim);
        });
        newWordAnimator.SetTrigger(NewWord);
    }

    /// <summary>Resets the board when all tiles are dug up and nothing flies any more.</summary>
    Task CheckAndResetBoard(CancellationToken token) =>
        TileFlyouts.AnyInUse || CoinFlyouts.AnyInUse || !boardTiles.All(tile => tile.IsClaimed) ? Task.CompletedTask : ResetBoard(token);

    async Task ResetBoard(CancellationToken token)
    {
        EngineLog.Info($"[{nameof(PNL_LotteryEventMain)}] Resetting board");
        foreach (var tile in boardTiles) tile.ClearTileData();
        Lottery.ClearBoard();
        boardAnimator.SetTrigger(ResetTrigger);
        await Wait.Seconds(SecondsToCoverBoard, token);
        foreach (var tile in boardTiles) tile.Refresh();
        RefreshRewardProgress();
        await boardAnimator.WaitAnimationCompleteAsync(Animator.Hash(ResetState), token);
        Haptic();
    }

    /// <summary>Shows tokens that come long after their purchase, and closes the popup that says there are none.</summary>
    Task ReceiveLateTokens()
    {
        if (UIPanelService.ActivePanels.Contains(UIPanelIds.LotteryEventOutOfCurrency))
            UIPanelService.GetPanel<PNL_LotteryEventOutOfCurrency>(UIPanelIds.LotteryEventOutOfCurrency).UI_Close();
        return OnIAPOfferPurchased(Lottery.OutOfCurrencyAwardedTokens, EndOfSequences);
    }

    /// <summary>Flies bought tokens to the counter, which climbs from what the player had before.</summary>
    async Task OnIAPOfferPurchased(int tokens, CancellationToken token)
    {
        if (!IsOpen) return;
        LockTiles(true);
        try
        {
            EventManager.Fire(this, new LotteryEvent_TokenIAPFlyoutAppears());
            int shown = Record.LotteryEventTokens - tokens;
            TotalTokenLabel.SetNumber(shown);
            await TokenGain.Play(amount: tokens, tokens, () =>
            {
                Haptic();
                TokenAnimator.SetTrigger(Impact);
                if (token.IsCancellationRequested) return;
                shown++;
                TotalTokenLabel.SetNumber(shown);
            });
        }
        finally { LockTiles(false); }
    }
}
