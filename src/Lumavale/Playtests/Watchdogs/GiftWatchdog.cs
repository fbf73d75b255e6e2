using Lumavale.Backend;
using Lumavale.Outside;
using Lumavale.Outside.Embedded;

namespace Lumavale.Playtests;

/// <summary>Things are promised to the player, and the backend gives them, each once: when the hub has been left alone, nothing is owed any more.</summary>
public abstract class GiftWatchdog : RestWatchdog
{
    readonly BackendReader backend;
    readonly List<Gift> promises = [], gifts = [];
    PlayerState? player;
    int frame, lastRest;

    protected GiftWatchdog() => backend = new(Note);

    public override void Look(Playtest test)
    {
        frame = test.Frame;
        backend.Read();
        base.Look(test);
    }

    public override void Conclude(Playtest test) => LookAtRest(test);

    /// <param name="by">How a finding begins: "The card has shown".</param>
    /// <param name="id">Anything that the backend can give: a currency, an item, a bundle.</param>
    protected void Promise(string by, string id, int amount)
    {
        // Given to a copy, it shows what it comes to.
        var (before, after) = (Inspect(), Inspect());
        after.Inventory.Give(id, amount);
        promises.Add(new($"{by} {amount} {id}", frame, Gains(before, after)));
    }

    protected override void LookAtRest(Playtest test)
    {
        // The largest first, each from the gift that fits best: so one gift may hold several.
        foreach (var promise in promises.OrderByDescending(promise => promise.Size))
        {
            var gift = gifts.Where(gift => promise.Worth.All(line => gift.Worth.GetValueOrDefault(line.Key) >= line.Value))
                .OrderBy(gift => gift.Size).ThenBy(gift => Math.Abs(gift.Frame - promise.Frame)).FirstOrDefault();
            if (gift == null) test.Report($"In frame {promise.Frame} {promise.Name}, and the backend has not given it");
            else
                foreach (var (name, amount) in promise.Worth) gift.Worth[name] -= amount;
        }
        promises.Clear();
        // A chest that the player didn't stay for is shown at the next visit.
        gifts.RemoveAll(gift => gift.Frame <= lastRest);
        lastRest = frame;
    }

    protected virtual void Note(string call, PlayerState now)
    {
        if (player?.Stored.Id != now.Stored.Id)
        {
            promises.Clear();
            gifts.Clear();
        }
        else gifts.Add(new(call, frame, Gains(player, now)));
        player = now;
    }

    static PlayerState Inspect() => EmbeddedBackend.Current!.Inspect(ServerService.User.UserData.UserMasterId)!;

    static Dictionary<string, int> Gains(PlayerState before, PlayerState after)
    {
        var had = Holdings(before);
        return Holdings(after).Where(line => line.Value > had.GetValueOrDefault(line.Key)).ToDictionary(line => line.Key, line => line.Value - had.GetValueOrDefault(line.Key));
    }

    /// <summary>Balances, items, and the minutes that are left of what is unlimited.</summary>
    static Dictionary<string, int> Holdings(PlayerState player)
    {
        var (holdings, title) = (new Dictionary<string, int>(player.Stored.Balances), EmbeddedBackend.Current!.Title);
        foreach (var item in player.Stored.Items)
        {
            // Those of one group end together.
            if (item.Expiration is { } end) holdings[$"minutes of {title.Find(item.ItemId!)?.Consumable?.UsagePeriodGroup}"] = Math.Max(0, (int)Math.Ceiling((end - OutsideWorld.UtcNow).TotalMinutes));
            else holdings[item.ItemId!] = holdings.GetValueOrDefault(item.ItemId!) + (item.RemainingUses ?? 1);
        }
        return holdings;
    }

    /// <param name="Worth">What it adds to the player's holdings; of a gift, without what has been promised.</param>
    sealed record Gift(string Name, int Frame, Dictionary<string, int> Worth)
    {
        public int Size => Worth.Values.Sum();
    }
}
