using Lumavale.Match3;
using Lumavale.Meta;

namespace Lumavale.Screens.Hub;

/// <summary>Tells how many tasks are left, and what the wedding's gift holds.</summary>
public sealed class UI_TaskList_ToolTip : Component
{
    public required UILocLabelBase completeXTaskText;
    public required UILocLabelBase coinAmountText;

    /// <summary>Each one's parent also holds the plus sign before it.</summary>
    public required UIImage[] boosterRewardImages;

    public void InitializeToolTip(int _tasksRemaining)
    {
        if (_tasksRemaining < 2) completeXTaskText.Set("Wedding_LastTaskForGift");
        else completeXTaskText.Set("Wedding_TasksForGift", [LocSubstring.Number(_tasksRemaining)]);

        var (coins, boosters) = Service.Get<TaskService>().GetCurrentWeddingEnvironment()?.CompleteRewards
            ?? throw new InvalidOperationException("Cannot find rewards for current environment");
        coinAmountText.SetNumber(coins);
        foreach (var (i, image) in boosterRewardImages.Index())
        {
            image.Object.Parent!.SetActive(i < boosters.Length);
            if (i < boosters.Length) image.Picture = Match3BoosterService.GetGiftboxBoosterIcon(boosters[i]);
        }
        for (int i = boosterRewardImages.Length; i < boosters.Length; i++) EngineLog.Error("not enough reward images");
    }
}
