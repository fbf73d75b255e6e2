using Lumavale.Engine;
using Lumavale.Outside;
using Lumavale.Outside.AppStore;

namespace Lumavale.Playtests;

/// <summary>Spoils one call to the backend in ten, in any of the ways that have an end, and knows which errors in the log only tell of that.</summary>
sealed class BadLine(int seed)
{
    /// <summary>Trouble comes in spells, or a second attempt would hardly ever fail. In the long run these make one call in ten.</summary>
    const float ChanceAfterGoodCall = 1 / 18f, ChanceAfterBadCall = 1 / 2f;

    static readonly Fault[] kinds =
    [
        Fault.LostBefore, Fault.LostBefore, Fault.LostAfter, Fault.LostAfter, Fault.LostAfter, Fault.Late, Fault.Late, Fault.Late,
        Fault.Outage, Fault.Doubled, Fault.TicketExpired,
    ];

    /// <summary>The words of a spoilt call's error. The backend itself never says them.</summary>
    static readonly string[] symptoms = ["the connection broke", "The service is down", "The session was ended early"];

    /// <summary>How the lines begin of those whose job it is to deal with a failed call. From anybody else, it has got further than it should.</summary>
    static readonly string[] tellers =
    [
        "PlayFab return with code", "Error received, retrying operation.: ", "ERROR POPUP - ", "TryAllowRetry failed: ",
        // These records go with the next save.
        "Saving the event", "Saving the lottery: ", "Saving the survey: ", "Saving the party quest's first move: ",
        // The save before the claim, which then stores the record itself.
        "Claiming the party quest's prize: ",
        // The places that were read last stay, until the next time.
        "Reading the endless leaderboard: ", "Refreshing the endless leaderboard: ",
    ];

    readonly Random chance = new(seed);
    bool isBad;

    /// <summary>In a row. After two the store tells the player, and delivers later.</summary>
    int spoiltCredits;

    public bool IsResting { get; set; }

    public int Calls { get; private set; }

    public int Faults { get; private set; }

    public bool Explains(LogLine error) =>
        Array.Exists(tellers, teller => error.Text.StartsWith(teller, StringComparison.Ordinal)) && Array.Exists(symptoms, error.Text.Contains)
        || spoiltCredits >= 2 && error.Text.EndsWith($"Store purchase failed due to {PurchaseFailureReason.DeliveryDelayed}", StringComparison.Ordinal);

    /// <summary>For <see cref="OutsideWorld.Called"/>.</summary>
    public void Hear(string call)
    {
        if (!call.StartsWith("Backend.", StringComparison.Ordinal)) return;
        Calls++;
        isBad = !IsResting && chance.NextSingle() < (isBad ? ChanceAfterBadCall : ChanceAfterGoodCall);
        if (call == "Backend.CreditOrder") spoiltCredits = isBad ? spoiltCredits + 1 : 0;
        if (!isBad) return;
        var fault = kinds[chance.Next(kinds.Length)];
        Faults++;
        EngineLog.Info($"The line: {fault} for {call}");
        OutsideWorld.Fail(fault, on: call);
    }
}
