using Lumavale.Engine;
using Lumavale.Outside;
using Lumavale.Outside.AppStore;

namespace Lumavale.Playtests;

/// <summary>
/// Bad luck in the middle of a call, most often of a claim: the backend has ended the session, or the computer has slept until all that runs today is
/// over. Also, every second payment is credited late.
/// </summary>
sealed class Mishaps(int seed)
{
    const string Credit = "Backend.CreditOrder";

    /// <summary>After this many failed attempts the store tells the player that the purchase will come later, and goes on trying.</summary>
    const int AttemptsToCredit = 2;

    const int CallsBetween = 60, ClaimsBetween = 6;

    /// <summary>Seconds between two mishaps, so that one is over before the next begins.</summary>
    const float LongestTrouble = 30;

    readonly Random chance = new(seed);
    double lastMishap; // the time in seconds, which a restart sets back
    int payments, creditsToLose;

    /// <summary>True when the player has paid, and what they bought has not come.</summary>
    public bool IsCreditLate { get; set; }

    /// <summary>True for errors that a late credit causes. The store logs one, too, when the player wants to buy the same thing again.</summary>
    public static bool Explains(LogLine error)
    {
        if (error.Text.EndsWith($"Store purchase failed due to {PurchaseFailureReason.DeliveryDelayed}", StringComparison.Ordinal)) return true;
        return error.Text.StartsWith("StoreManager can't start the purchase of ", StringComparison.Ordinal)
            && error.Text.EndsWith("it has already been purchased", StringComparison.Ordinal);
    }

    /// <summary>A listener for <see cref="OutsideWorld.Called"/>.</summary>
    public void Hear(string call)
    {
        if (call == "Store.Pay")
        {
            payments++;
            if (payments % 2 == 0)
            {
                creditsToLose = AttemptsToCredit;
                OutsideWorld.Fail(Fault.LostBefore, on: Credit, times: AttemptsToCredit);
            }
        }
        else if (call == Credit && creditsToLose > 0)
        {
            creditsToLose--;
            IsCreditLate = creditsToLose == 0;
        }
        if (!Sight.HasStarted || !call.StartsWith("Backend.Execute", StringComparison.Ordinal)) return;
        if (Math.Abs(Time.UnscaledNow - lastMishap) < LongestTrouble) return;
        int callsBetween = call.EndsWith("Claim", StringComparison.Ordinal) ? ClaimsBetween : CallsBetween;
        if (chance.Next(callsBetween) != 0) return;
        lastMishap = Time.UnscaledNow;
        bool isAsleep = chance.Next(2) == 0;
        EngineLog.Info($"Mishap: {(isAsleep ? "a sleep" : "the session ends")} at {call}");
        if (isAsleep) OutsideWorld.UtcNow = OutsideWorld.UtcNow.Date.AddHours(24 + chance.Next(24));
        else OutsideWorld.Fail(Fault.TicketExpired, on: call);
    }
}
