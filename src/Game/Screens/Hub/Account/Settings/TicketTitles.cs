namespace Lumavale.Screens.Hub;

/// <summary>What support files its tickets under.</summary>
public static class TicketTitles
{
    public const string Problem = "Problem", Purchase = "Purchase", Progress = "Progress", Other = "Other", Feedback = "Feedback";
}
