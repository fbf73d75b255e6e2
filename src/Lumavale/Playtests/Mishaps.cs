using Lumavale.Engine;
using Lumavale.Outside;
using Lumavale.Outside.AppStore;

namespace Lumavale.Playtests;

/// <summary>
/// What befalls a player in the midst of a call, most often of a claim: the backend has ended the session, or the computer has slept past the end of
/// all that runs today. And every second payment is credited late.
/// </summary>
sealed class Mishaps(int seed)
{
    const string Credit = "Backend.CreditOrder";

    /// <summary>Then the store tells the player, and goes on trying.</summary>
    const int AttemptsToCredit = 2;

    const int CallsBetween = 60, ClaimsBetween = 6;

    /// <summary>In seconds; one is over before the next begins.</summary>
    const float LongestTrouble = 30;

    readonly Random chance = new(seed);
    double last;
    int payments, creditsToLose;

    /// <summary>The player has paid, and what they bought has not come.</summary>
    public bool IsCreditLate { get; set; }

    /// <summary>The store also logs that it doesn't sell again what is still to come.</summary>
    public static bool Explains(LogLine error) => error.Text.EndsWith($"Store purchase failed due to {PurchaseFailureReason.DeliveryDelayed}", StringComparison.Ordinal)
        || error.Text.StartsWith("StoreManager can't start the purchase of ", StringComparison.Ordinal) && error.Text.EndsWith("it has already been purchased", StringComparison.Ordinal);

    /// <summary>For <see cref="OutsideWorld.Called"/>.</summary>
    public void Hear(string call)
    {
        if (call == "Store.Pay" && ++payments % 2 == 0) OutsideWorld.Fail(Fault.LostBefore, on: Credit, times: creditsToLose = AttemptsToCredit);
        else if (call == Credit && creditsToLose > 0) IsCreditLate = --creditsToLose == 0;
        if (!Sight.HasStarted || !call.StartsWith("Backend.Execute", StringComparison.Ordinal) || Math.Abs(Time.UnscaledNow - last) < LongestTrouble
            || chance.Next(call.EndsWith("Claim", StringComparison.Ordinal) ? ClaimsBetween : CallsBetween) != 0) return;
        last = Time.UnscaledNow;
        bool isAsleep = chance.Next(2) == 0;
        EngineLog.Info($"Mishap: {(isAsleep ? "a sleep" : "the session ends")} at {call}");
        if (isAsleep) OutsideWorld.UtcNow = OutsideWorld.UtcNow.Date.AddHours(24 + chance.Next(24));
        else OutsideWorld.Fail(Fault.TicketExpired, on: call);
    }
}
