using Lumavale.Backend;
using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>Shows rewards as its children, as many as there are; a layout beside it arranges them.</summary>
public sealed class RewardRow : Component
{
    public required UI_RewardFlyout Template { get; set; }

    readonly List<UI_RewardFlyout> items = [];

    public void Show(IReadOnlyList<Reward> rewards)
    {
        while (items.Count < rewards.Count) items.Add(CreateItem());
        foreach (var (index, item) in items.Index())
        {
            item.Object.SetActive(index < rewards.Count);
            if (index < rewards.Count) item.SetupFromItems(_withQuantifier: true, rewards[index]);
        }
    }

    /// <summary>In a scrolled list, a pooled reward is shown only while it is in view.</summary>
    UI_RewardFlyout CreateItem()
    {
        var item = Template.Object.Instantiate(Object).Get<UI_RewardFlyout>()!;
        if (item is UI_RewardFlyout_Pooled pooled) pooled.activeRect = Object.GetAbove<UIScroll>()?.View;
        return item;
    }
}
