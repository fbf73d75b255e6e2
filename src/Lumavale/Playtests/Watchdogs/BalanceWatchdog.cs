using Lumavale.Backend;
using Lumavale.Outside.Embedded;

namespace Lumavale.Playtests;

/// <summary>Checks in every frame that the game's coins and stars are a balance that the backend has held. They may lag behind it, but never go back to an older one.</summary>
public sealed class BalanceWatchdog : IWatchdog
{
    /// <summary>For each currency, the balances that the backend has held, from the one that the game shows now to the latest.</summary>
    readonly Dictionary<string, List<int>> histories = new() { [Inventory.Coins] = [], [Inventory.Stars] = [] };
    readonly BackendReader backend;
    string? player;

    /// <summary>The coins that the store credited last. Until the game hears of them, its own balance lacks them.</summary>
    int credit;

    public BalanceWatchdog() => backend = new(Note);

    public void Look(Playtest test)
    {
        backend.Read();
        if (!ServerService.UserLoggedIn || ServerService.User.Inventory == null) return;
        foreach (var (currency, history) in histories)
        {
            int balance = ServerService.User.Currency.GetCurrencyAmount(currency);
            int index = history.IndexOf(balance);
            if (currency == Inventory.Coins)
            {
                if (index < 0) index = history.IndexOf(balance + credit);
                else if (index == history.Count - 1) credit = 0;
            }
            if (index >= 0) history.RemoveRange(0, index);
            else
            {
                test.Report($"The game has {balance} {currency}, where the backend went through {string.Join(", ", history)}");
                history.Insert(0, balance); // so that it is reported only once
            }
        }
    }

    void Note(string call, PlayerState now)
    {
        if (player != now.Stored.Id)
            foreach (var history in histories.Values) history.Clear();
        player = now.Stored.Id;
        foreach (var (currency, history) in histories)
        {
            int balance = now.Stored.Balances.GetValueOrDefault(currency);
            int? before = history is [] ? null : history[^1];
            if (balance == before) continue;
            if (call == "Backend.CreditOrder" && currency == Inventory.Coins && before != null) credit = balance - before.Value;
            history.Add(balance);
        }
    }
}
