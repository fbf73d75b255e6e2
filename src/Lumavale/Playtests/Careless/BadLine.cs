using Lumavale.Engine;
using Lumavale.Outside;

namespace Lumavale.Playtests;

/// <summary>Spoils one call to the services outside in ten, in any way there is, and knows which errors in the log only tell of that.</summary>
sealed class BadLine(int seed)
{
    /// <summary>Trouble comes in spells, or a second attempt would hardly ever fail. In the long run these make one call in ten.</summary>
    const float ChanceAfterGoodCall = 1 / 18f, ChanceAfterBadCall = 1 / 2f;

    static readonly Fault[] kinds =
    [
        Fault.LostBefore, Fault.LostBefore, Fault.LostAfter, Fault.LostAfter, Fault.LostAfter, Fault.Late, Fault.Late, Fault.Late,
        Fault.Outage, Fault.Doubled, Fault.TicketExpired, Fault.Refused, Fault.Hangs,
    ];

    /// <summary>The words of a spoilt call's error. The backend itself never says them.</summary>
    static readonly string[] symptoms = ["the connection broke", "The service is down", "The session was ended early", "The request was refused", "Failed to find product with ID "];

    /// <summary>How the lines begin of those whose job it is to deal with a failed call. From anybody else, it has got further than it should.</summary>
    static readonly string[] tellers =
    [
        "PlayFab return with code", "Error received, retrying operation.: ", "ERROR POPUP - ", "TryAllowRetry failed: ",
        // These records go with the next save.
        "Saving the event", "Saving the lottery: ", "Saving the survey: ", "Saving the party quest's first move: ", "VersusEventMain: ",
        "Saving when bundles were seen: ",
        // The save before the claim, which then stores the record itself.
        "Claiming the party quest's prize: ",
        // They are owed then, and asked for again.
        "Claiming the lottery's ", "Claiming what the lottery owes: ",
        // Done at the next start.
        "Repairing the player's record: ",
        // The places that were read last stay, until the next time.
        "Reading the endless leaderboard: ", "Refreshing the endless leaderboard: ",
        // What a player has done stays done when the backend doesn't want to hear of it; the next login tells what it made of that.
        "Saving the first move: ", "Placing a decoration: ", "Charging boosters: ", "Charging a continue: ", "Claiming a goal of the daily rush: ", "UI_DialogConfirmChange: ", "Granting ", "The purchase of ", "Buying ",
        "Failed to initialise push notifications: ", "Telemetry: ",
        // The player is told, and can try again from the hub.
        "Claiming a prize: ", "Claiming the endless prize: ", "Starting the endless mode: ", "Meeting the next couple: ", "A wedding's task: ",
        "The turn of ",
        // Whoever may not read their own records is told so, and can try again.
        "The game could not start: ", "ServiceProvider@ Error on InitEssentials of service ServerService: ",
    ];

    /// <summary>How those begin who go on without a service other than the backend. They don't all say why.</summary>
    static readonly string[] goWithout =
    [
        "[Orvane.Ads.AdManager] ", "Ad error: ", "StoreManager was unable to initialise", "EnginePurchasingStore failed to ",
        "[LaunchAllExternalToolsService]: ", "Error encountered starting analytics!", "Firebase ID update has timed out!", "Could not resolve all Firebase dependencies",
        "Reading the app platform's instance id: ", "Getting the device token: ", "Tried to activate app but Facebook was not initialized.", "[CmpStartup]: Consent ", "CmpConsentTracker: Error showing privacy options form",
        "Adjust ID update has timed out!", "Failed to preload catalogs, retrying", "Unable to apply the ' (lottery_event_tokens)", "Failed to preload environment! ", "Failed to preload event!: ",
        "Failed to download map ", "Prefetching an event: ", "Error received, retrying operation.: System.Net.Http.HttpRequestException: Failed to download file ",
    ];

    /// <summary>Somewhat longer than the backend's client waits for an answer.</summary>
    const float LongestSilence = 15;

    readonly Random chance = new(seed);
    bool isBad, hasSpoiltOthers;
    double lastSilence = float.NegativeInfinity;

    public bool IsResting { get; set; }

    /// <summary>A restart here ends no process: what it cuts off can still fail, with nobody left to hear of it.</summary>
    public bool HasRestarted { get; set; }

    /// <summary>A call may still hang, and others may wait for it. (The clock begins anew at each restart.)</summary>
    public bool IsSilent => Math.Abs(Time.UnscaledNow - lastSilence) < LongestSilence;

    public int Calls { get; private set; }

    public int Faults { get; private set; }

    public bool Explains(LogLine error) =>
        Array.Exists(symptoms, error.Text.Contains)
            && (Array.Exists(tellers, teller => error.Text.StartsWith(teller, StringComparison.Ordinal)) || HasRestarted && error.Text.StartsWith("Work that nobody awaited: ", StringComparison.Ordinal))
        || hasSpoiltOthers && Array.Exists(goWithout, beginning => error.Text.StartsWith(beginning, StringComparison.Ordinal));

    /// <summary>For <see cref="OutsideWorld.Called"/>.</summary>
    public void Hear(string call)
    {
        Calls++;
        isBad = !IsResting && chance.NextSingle() < (isBad ? ChanceAfterBadCall : ChanceAfterGoodCall);
        if (!isBad) return;
        hasSpoiltOthers |= !call.StartsWith("Backend.", StringComparison.Ordinal);
        var fault = kinds[chance.Next(kinds.Length)];
        if (fault == Fault.Hangs) lastSilence = Time.UnscaledNow;
        Faults++;
        EngineLog.Info($"The line: {fault} for {call}");
        OutsideWorld.Fail(fault, on: call);
    }
}
