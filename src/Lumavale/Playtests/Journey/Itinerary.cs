using Lumavale.Screens.Hub;

namespace Lumavale.Playtests;

/// <summary>What a journey through the whole game must have met, known by the calls that the game has made and the buttons that were pressed.</summary>
sealed class Itinerary
{
    public const string Purchase = "CreditOrder", Advert = "Advert:UI_ClosePopup_Confirm";

    static readonly (string What, string Sign)[] stops =
    [
        ("a purchase", Purchase), ("an advert", Advert), ("a continue", "ContinueLevel"), ("lives bought", "BuyLives"),
        ("a prize of the daily rush", "DailyRushClaim"), ("a prize of the cascade", "CascadeClaim"), ("a prize of the lottery", "LotteryEventClaim"),
        ("the prize of the party quest", "PartyQuestClaim"), ("a gift of the offer", "EndlessOfferClaim"), ("a prize of the race", "RaceEventClaim"),
        ("the end of a duel", "VersusEventClaim"), ("the end of a week in the endless mode", "ClaimEndlessMode"),
    ];

    readonly SortedDictionary<string, int> counts = new(StringComparer.Ordinal);

    public IEnumerable<string> Missing =>
        // The hub has its button for new content once the last wedding is over.
        stops.Where(stop => Count(stop.Sign) == 0).Select(stop => stop.What).Concat(PNL_HubWorld.CalculateNewContentButtonEnabled ? [] : ["the last wedding"]);

    public int Count(string sign) => counts.GetValueOrDefault(sign);

    /// <summary>Counts a button by its name, or a call by the last part of its name.</summary>
    public void Note(string name)
    {
        string sign = name[(name.LastIndexOf('.') + 1)..];
        counts[sign] = Count(sign) + 1;
    }

    public override string ToString() => string.Join(", ", stops.Select(stop => $"{Count(stop.Sign)} x {stop.What}"));
}
