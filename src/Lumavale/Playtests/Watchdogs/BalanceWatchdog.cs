using Lumavale.Backend;
using Lumavale.Outside;
using Lumavale.Outside.Embedded;

namespace Lumavale.Playtests;

/// <summary>In every frame, the game's coins and stars are a balance that the backend has held. They may lag behind it, but never go back to an older one.</summary>
public sealed class BalanceWatchdog : IWatchdog
{
    /// <summary>For each currency, what the backend has held, from the balance that the game has now.</summary>
    readonly Dictionary<string, List<int>> histories = new() { [Inventory.Coins] = [], [Inventory.Stars] = [] };
    User? user;
    bool hasCalled, isCredit;

    /// <summary>What the store had credited last. Until the game hears of it, it takes its prices from what it had before.</summary>
    int credit;

    /// <summary>The backend changes only by a call, so a look before each and one after the last miss nothing.</summary>
    public BalanceWatchdog() => OutsideWorld.Called += call =>
    {
        if (hasCalled) Read();
        (hasCalled, isCredit) = (true, call == "Backend.CreditOrder");
    };

    public void Look(Playtest test)
    {
        if (!ServerService.UserLoggedIn) return;
        if (hasCalled || user != ServerService.User) Read();
        hasCalled = false;
        if (user!.Inventory == null) return;
        foreach (var (currency, history) in histories)
        {
            int balance = user.Currency.GetCurrencyAmount(currency), index = history.IndexOf(balance);
            if (currency == Inventory.Coins)
            {
                if (index >= 0 && index == history.Count - 1) credit = 0;
                else if (index < 0) index = history.IndexOf(balance + credit);
            }
            if (index >= 0) history.RemoveRange(0, index);
            else
            {
                test.Report($"The game has {balance} {currency}, where the backend went through {string.Join(", ", history)}");
                history.Insert(0, balance);
            }
        }
    }

    void Read()
    {
        if (!ServerService.UserLoggedIn) return;
        string id = ServerService.User.UserData.UserMasterId;
        if (user?.UserData.UserMasterId != id)
            foreach (var history in histories.Values) history.Clear();
        user = ServerService.User;
        if (EmbeddedBackend.Current!.Inspect(id)?.Stored.Balances is not { } balances) return;
        foreach (var (currency, history) in histories)
            if (balances.GetValueOrDefault(currency) is var balance && (history is [] || history[^1] != balance))
            {
                if (isCredit && currency == Inventory.Coins && history is [.., var before]) credit = balance - before;
                history.Add(balance);
            }
    }
}
