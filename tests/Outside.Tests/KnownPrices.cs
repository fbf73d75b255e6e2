/*
 * Pins balances, prices and pack contents, so that tests can expect exact numbers while the
 * authored title goes on changing. Apply writes the table into the loaded title entries, and Of
 * lets a test look up the same price. Apply has to run before the start of the backend that shall
 * see these values.
 */
using Lumavale.Engine;
using Lumavale.Outside.Embedded;

namespace Lumavale.Tests;

/// <summary>What a new player owns and what things cost in tests, whatever it is in the game by now. Packs that are not listed here are not on sale.</summary>
static class KnownPrices
{
    /// <summary>Prices in coins, or in cents for what is sold for real money. "B" and "P" are <see cref="TitleContent.Sets"/>.</summary>
    static readonly Dictionary<string, (uint Price, string? Contents)> items = new()
    {
        ["booster_hammer"] = (500, null),
        ["booster_arrow"] = (600, null),
        ["booster_fireworks"] = (600, null),
        ["booster_glove"] = (400, null),
        ["powerup_homing"] = (300, null),
        ["powerup_rocket"] = (400, null),
        ["powerup_bomb"] = (500, null),
        ["powerup_discoball"] = (700, null),
        ["Hammer3"] = (1500, null),
        ["Arrow3"] = (1800, null),
        ["Fireworks3"] = (1800, null),
        ["Glove3"] = (1200, null),
        ["Homing3"] = (900, null),
        ["Rocket3"] = (1200, null),
        ["Bomb3"] = (1500, null),
        ["DiscoBall3"] = (2100, null),
        ["qv_starter_pack_1_new"] = (99, "2000 CN, B, infinite_lives_60_min"),
        ["qv_starter_pack_2_new"] = (299, "5000 CN, B, P, infinite_lives_120_min"),
        ["qv_starter_pack_3"] = (599, "10000 CN, 2 B, 2 P, infinite_lives_180_min"),
        ["qv_offer_1"] = (199, "2500 CN, P"),
        ["qv_bundle_1"] = (399, "3500 CN, B, infinite_lives_60_min"),
        ["qv_bundle_2"] = (799, "7500 CN, 2 B, P, infinite_lives_120_min"),
        ["qv_bundle_3"] = (1499, "15000 CN, 3 B, 3 P, infinite_lives_180_min"),
        ["qv_bundle_4"] = (2999, "32000 CN, 6 B, P_4_hour, infinite_lives_360_min"),
        ["qv_bundle_5"] = (4999, "56000 CN, 12 B, P_12_hour, infinite_lives_360_min"),
        ["qv_bundle_6"] = (9999, "125000 CN, 25 B, P_48_hour, infinite_lives_360_min"),
        ["qv_coins_pack_1"] = (199, "2400 CN"),
        ["qv_coins_pack_2"] = (499, "6500 CN"),
        ["qv_coins_pack_3"] = (999, "14000 CN"),
        ["qv_coins_pack_4"] = (1999, "30000 CN"),
        ["qv_coins_pack_5"] = (3999, "64000 CN"),
        ["qv_coins_pack_6"] = (7999, "140000 CN"),
        ["lottery_event_tokens"] = (99, null),
        ["endless_offer_1"] = (199, null),
        ["endless_offer_2"] = (499, null),
    };

    /// <summary>
    /// Throws KeyNotFoundException for an item that the table doesn't list.
    /// </summary>
    public static uint Of(string item) => items[item].Price;

    /// <summary>Changes the authored title, which every start of the backend reads.</summary>
    public static void Apply()
    {
        // The title may be spread over several assets, so each of them is searched for balances
        // and catalogue entries.
        foreach (var file in Assets.LoadAll<TitleContent>("backend/title"))
        {
            // Only a file that already sets a coin balance is changed; the others don't gain one.
            if (file.StartingBalances.ContainsKey(Inventory.Coins)) file.StartingBalances[Inventory.Coins] = 1500;
            foreach (var entry in file.Catalogue)
            {
                // An unlisted entry keeps its price, and is disabled only if its class is
                // store_bundle.
                if (items.TryGetValue(entry.Id, out var known))
                {
                    // The table doesn't say which currency a price is in. The authored entry
                    // decides: with a coin price above zero it gets coins, otherwise cents, so
                    // qv_offer_1 becomes 199 cents only while its authored coin price is zero.
                    if (entry.Coins > 0) entry.Coins = known.Price;
                    else entry.Cents = known.Price;
                    // "2500 CN, P" becomes two catalogue lines, "2500 CN" and "P". Null keeps the
                    // authored contents.
                    entry.Contents = known.Contents?.Split(", ").Select(CatalogueLine.Parse).ToList() ?? entry.Contents;
                }
                else if (entry.Class == "store_bundle") entry.CustomData = """{ "disabled": true }""";
            }
        }
    }
}
