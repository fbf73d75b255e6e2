using Lumavale.Backend;
using Lumavale.Screens.Hub;

namespace Lumavale.Hub;

/// <summary>A player in the main menu who has just been given something.</summary>
public abstract class RewardTest : HubGameTest
{
    /// <summary>The player's balance. It already holds the coins of each gift that is shown.</summary>
    protected const int Coins = 1500;

    protected static int CoinsShown => PNL_Currency.GetCurrencyAmountShown(PNL_Currency.Coins);

    protected static PNL_HubWorld MainMenu => Panels.GetPanel<PNL_HubWorld>(UIPanelIds.HubWorld);

    protected static void StartInHub(int level = 3)
    {
        Start(level, Coins);
        StepUntilIdle();
    }

    /// <summary>"CN=250 booster_hammer=2"</summary>
    protected static RewardData Gift(string lines) => new()
    {
        Rewards =
        [
            .. from line in lines.Split(' ', StringSplitOptions.RemoveEmptyEntries)
               let parts = line.Split('=')
               select new Reward { ItemID = parts[0], Amount = int.Parse(parts[1]), Type = parts[0] == "CN" ? RewardType.Currency : RewardType.Item },
        ],
    };

    /// <summary>A copy of a template on the hub's screen.</summary>
    protected static T Place<T>(string template, bool active = true) where T : Component =>
        Assets.Load<SceneObject>(template).Instantiate(MainMenu.Object, active).Get<T>()!;

    /// <summary>The picture's name, then each text that is seen.</summary>
    protected static string LookOf(Component reward) => string.Join(" | ", reward.Object.GetAllBelow<TextLabel>().Select(label => label.Text)
        .Prepend(Path.GetFileName(reward.Object.GetBelow<ItemIcon>()!.Icon.Picture!.Name)));

    protected static void AssertCountersFollowTheRecord()
    {
        Assert.Equal(Stored(player => player.Inventory.Balance("CN")), CoinsShown);
        PNL_Currency.SetCurrencyAmount(PNL_Currency.Coins, 1);
        PNL_Currency.Refresh();
        Assert.Equal(Coins, CoinsShown);
    }
}
