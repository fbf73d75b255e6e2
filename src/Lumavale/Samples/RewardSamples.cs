using Lumavale.Backend;
using Lumavale.Screens.Hub;

namespace Lumavale.Samples;

static class RewardSamples
{
    [Sample("GiftBox")]
    static void Wedding(PNL_GiftBoxOpen panel) => Fill(panel, ("powerup_rocket", 2), ("CN", 250), ("infinite_lives_30_min", 1), ("booster_hammer", 1));

    [Sample("GiftBox")]
    static void Crowded(PNL_GiftBoxOpen panel) => Fill(panel, ("CN", 1200), ("infinite_lives_120_min", 1), ("infinite_disco_30_min", 1), ("booster_arrow", 2),
        ("booster_glove", 1), ("booster_fireworks", 3), ("powerup_homing", 12), ("powerup_bomb", 2));

    [Sample("GiftBoxShortGoals")]
    static void PowerUps(PNL_GiftBoxOpen panel) => Fill(panel, ("powerup_bomb", 3), ("powerup_discoball", 3), ("powerup_rocket", 3));

    [Sample("Match3/BoosterUnlocked")]
    static void Fireworks(PNL_BoosterUnlocked panel) => panel.SetUpUnlockedBoosterUI(new() { BoosterId = "Fireworks" });

    static void Fill(PNL_GiftBoxOpen panel, params (string Id, int Amount)[] rewards) => panel.SetRewardData(new()
    {
        Rewards =
        [
            .. rewards.Select(each => new Reward
            {
                ItemID = each.Id,
                Amount = each.Amount,
                Type = each.Id == "CN" ? RewardType.Currency : RewardType.Item,
            }),
        ],
    });
}
