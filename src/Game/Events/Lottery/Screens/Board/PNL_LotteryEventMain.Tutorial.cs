namespace Lumavale.Events;

/// <summary>The first visit: Tilda makes the player dig up a picture and a letter, and explains what they are for. The device remembers the step.</summary>
public sealed partial class PNL_LotteryEventMain
{
    const string SectionId = "Lottery";
    const int PictureStep = 0, LetterStep = 2, PictureTile = 3, LetterTile = 5;

    /// <summary>Index of the picture, and also of the letter, that the player is made to find.</summary>
    const int ForcedFind = 3;

    const float SecondsToWatchFind = 1.8f;

    static readonly string[] stepNames = ["claim_first_image", "view_paytable", "claim_first_letter", "view_word_reward", "view_tokens"];

    public required SceneObject ftueDarkenator;
    public required FtueStepData[] ftueSteps;

    CancellationTokenSource? ftueCancellationTokenSource;
    /// <summary>Puts back what the present step has moved in front of the dark.</summary>
    Action? putBack;

    bool IsTutorialRunning => ftueCancellationTokenSource != null;

    /// <summary>A step that waits for a tile can't be tapped away.</summary>
    public void UI_ProgressFTUE()
    {
        if (IsTutorialRunning && Lottery.FTUEStepIndex is not (PictureStep or LetterStep)) ProgressFTUE();
    }

    public void CancelFTUE()
    {
        ftueCancellationTokenSource?.Cancel();
        ftueCancellationTokenSource = null;
        if (ftueDarkenator.ActiveSelf) PressShield.Hold(this);
        ftueDarkenator.SetActive(false);
        EndStep();
    }

    void ProgressFTUE()
    {
        Lottery.FTUEStepIndex++;
        Lottery.IsFTUECompleted = Lottery.FTUEStepIndex >= ftueSteps.Length;
        Preferences.Save();
        if (!Lottery.IsFTUECompleted) return;
        CancelFTUE();
        var duration = RealtimeEventService.CurrentUTCDateTimeInternal - Record.FTUEStartTime;
        EventManager.Fire(this, new CompletedFTUEEvent(SectionId, 0, (float)duration.GetValueOrDefault().TotalSeconds));
        RefreshTimer();
        RefreshTokens();
    }

    void RestartFTUE()
    {
        CancelFTUE();
        ftueCancellationTokenSource = new();
        Run(RunFTUE(ftueCancellationTokenSource.Token));
    }

    async Task RunFTUE(CancellationToken token)
    {
        ftueDarkenator.SetActive(true);
        if (Record.FTUEStartTime == null)
        {
            Record.FTUEStartTime = RealtimeEventService.CurrentUTCDateTimeInternal;
            EventManager.Fire(this, new StartedFTUEEvent(SectionId, Lottery.FTUEStepIndex));
        }
        while (!token.IsCancellationRequested)
        {
            int index = Math.Clamp(Lottery.FTUEStepIndex, 0, ftueSteps.Length - 1);
            Lottery.FTUEStepIndex = index;
            BeginStep(index);
            if (index == PictureStep)
            {
                Record.LotteryEventTokens += Lottery.GivenFTUETokens;
                await Dig(ftueSteps[index], boardTiles[PictureTile], Lottery.GetImageData(ForcedFind), token);
            }
            else if (index == LetterStep) await Dig(ftueSteps[index], boardTiles[LetterTile], Lottery.CurrentWordData.LetterData[ForcedFind], token);
            else await Wait.Until(() => Lottery.FTUEStepIndex > index, token);
        }
    }

    async Task Dig(FtueStepData step, UI_LotteryEventBoardTile tile, IILotteryEventTileData find, CancellationToken token)
    {
        int index = Lottery.FTUEStepIndex;
        // If the tutorial goes on in a later instance, its tokens are gone. The player can only touch this tile, so they get what it costs.
        if (!tile.IsPurchased) Record.LotteryEventTokens = Math.Max(Record.LotteryEventTokens, Lottery.TileCost);
        RefreshTokens();
        tile.ForceTileData(find);
        step.Prompt.SetActiveAll(true);
        await Wait.Until(() => tile.IsPurchased || Lottery.FTUEStepIndex > index, token);
        step.Prompt.SetActiveAll(false);
        await Wait.Until(() => tile.IsClaimed || Lottery.FTUEStepIndex > index, token);
        await Wait.Seconds(SecondsToWatchFind, token);
        if (Lottery.FTUEStepIndex == index) ProgressFTUE();
    }

    void BeginStep(int index)
    {
        EndStep();
        EventManager.Fire(this, new StartedFTUEStepEvent(SectionId, 0, index, stepNames[index]));
        var root = ftueSteps[index].RootObj;
        var lifted = ftueSteps[index].ObjectToMoveForward;
        var parent = lifted.Parent;
        int sibling = lifted.SiblingIndex;
        root.SetActive(true);
        lifted.SetParent(root, keepWorldPose: false);
        lifted.SiblingIndex = 0;
        PressShield.Hold(this);
        putBack = () =>
        {
            lifted.SetParent(parent, keepWorldPose: false);
            lifted.SiblingIndex = sibling;
            root.SetActive(false);
        };
    }

    void EndStep()
    {
        putBack?.Invoke();
        putBack = null;
    }

    public sealed class FtueStepData
    {
        public required SceneObject RootObj { get; set; }

        /// <summary>Shown over the dark. Its parent has the same middle as <see cref="RootObj"/>.</summary>
        public required SceneObject ObjectToMoveForward { get; set; }

        /// <summary>The hand and the words that ask for a tile. They are hidden once it is bought.</summary>
        public SceneObject[] Prompt { get; set; } = [];
    }
}
