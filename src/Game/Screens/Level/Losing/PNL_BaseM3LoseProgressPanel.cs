using Lumavale.LevelFlow;
using Lumavale.Outside.Analytics;

namespace Lumavale.Screens.Level;

/// <summary>
/// A popup with a button that gives up the level. Each press first shows up to two things that would be lost. When there is nothing more to show, the press
/// gives up.
/// </summary>
public abstract class PNL_BaseM3LoseProgressPanel : PNL_BaseMatch3Panel
{
    const int MostAtOnce = 2;

    readonly Queue<LossBlock> showLaterSingleItems = [];
    int shownUpto;

    /// <summary>Holds the summary and the blocks. It is shown in place of <see cref="WithoutLosses"/>.</summary>
    public required SceneObject LoseEventContainer { get; set; }

    public required SceneObject WithoutLosses { get; set; }

    public required UILocLabelBase LoseEventLabel { get; set; }

    public required UISlot Losses { get; set; }

    /// <summary>Shows the next losses; false when there are none left to show.</summary>
    public bool TryShowConfirmation()
    {
        if (Match3.BoardController == null) return false;
        var shown = ChooseLosses();
        if (shown.Count == 0)
        {
            // The player gives up now. Only a level without a move leaves the streak alone.
            if (Match3.TurnsTaken > 0) Match3.PreviousWinStreak = 0;
            return false;
        }

        LoseEventContainer.SetActive(false); // so that its opening animation plays again
        foreach (var block in Losses.Parts<LossBlock>()) block.Object.SetActive(shown.Exists(loss => loss.Block == block));
        LocID summary = (shown.Count, shown.FindIndex(loss => loss.Block.Kind == LossKind.PartyQuest)) switch
        {
            (1, -1) => "Lose_One",
            (1, _) => "Lose_Quest",
            (_, -1) => "Lose_Two",
            (_, 0) => "Lose_QuestAndOther",
            _ => "Lose_OtherAndQuest",
        };
        LoseEventLabel.Set(summary, [.. shown.Select(loss => loss.Wording)]);
        WithoutLosses.SetActive(false);
        LoseEventContainer.SetActive(true);
        return true;
    }

    /// <summary>Makes the next press start with the first loss again.</summary>
    public void ResetConfirmation()
    {
        shownUpto = 0;
        showLaterSingleItems.Clear();
    }

    public void HideConfirmation()
    {
        LoseEventContainer.SetActive(false);
        WithoutLosses.SetActive(true);
    }

    protected override void OnTurnOn()
    {
        base.OnTurnOn();
        ResetConfirmation();
        HideConfirmation();
    }

    /// <summary>Gives up, and leads to the next try, or to the hub if an event asks for it.</summary>
    protected void GiveUp(string reportedAs)
    {
        bool endsInHub = false;
        GoOnWhateverFails(() => Report(reportedAs));
        foreach (var block in Match3.FirstMoveMade ? Losses.Parts<LossBlock>() : []) GoOnWhateverFails(() => endsInHub |= block.GiveUp());
        // Events learn of the loss by this state. Without lives it leads to the hub itself.
        FSM_Match3.FSM.ChangeState(Match3States.RestartLevel);
        if (endsInHub && FSM_Match3.InMatch3) FSM_Match3.Leave();
    }

    static bool IsShownAlone(LossKind kind) => kind is LossKind.Versus or LossKind.CascadeProgress or LossKind.DailyRush;

    /// <summary>True for losses that any press can show. The others are shown by the first press or never.</summary>
    static bool CanBeShownLater(LossKind kind) => kind is LossKind.WinStreak or LossKind.PartyQuest or LossKind.Lottery or LossKind.Versus;

    static void GoOnWhateverFails(Action step) => Guard.Run(step, "Giving up the level");

    static void Report(string eventName) => Reporting.AppPlatform.LogEvent(eventName, new Dictionary<string, object?>
    {
        ["level_id"] = Service.Get<GameSpecificMatch3LevelService>().CurrentLevelIndex,
        ["moves_made"] = Match3.BoardController?.TurnsMade ?? 0,
        ["at_rest"] = Match3.BoardController?.BoardState.AtRest.ToString() ?? "NULL",
        ["finished_animating"] = Match3.BoardUI?.AllViewsFinishedAnimating().ToString() ?? "NULL",
        ["goals_remaining"] = $"{Match3.BoardController?.GoalPiecesRemaining ?? -1}",
        ["level_shuffles"] = Match3.CurrentLevelShuffles,
    });

    List<(LossBlock Block, LocSubstring Wording)> ChooseLosses()
    {
        List<(LossBlock Block, LocSubstring Wording)> shown = [];
        var blocks = Losses.Parts<LossBlock>().OrderBy(block => block.Kind).ToList();
        bool isFirstPress = shownUpto == 0;
        while (shownUpto < blocks.Count)
        {
            bool isFull = shown.Count >= MostAtOnce || shown.Exists(loss => IsShownAlone(loss.Block.Kind));
            if (isFull) break;
            var block = blocks[shownUpto];
            shownUpto++;
            if (!isFirstPress && !CanBeShownLater(block.Kind)) continue;
            if (shown.Count == 0 || !IsShownAlone(block.Kind)) TryShow(block);
            else if (CanBeShownLater(block.Kind)) showLaterSingleItems.Enqueue(block); // it gets a page of its own, after the others
        }
        while (shown.Count == 0 && showLaterSingleItems.TryDequeue(out var block)) TryShow(block);
        return shown;

        void TryShow(LossBlock block) => GoOnWhateverFails(() =>
        {
            if (block.TryShow() is { } wording) shown.Add((block, wording));
        });
    }
}
