namespace Lumavale.Backend;

/// <summary>Begins a duel, and stores the event's record in the same step. The duel may come with unlimited lives for as long as it lasts.</summary>
public static class VersusEventStart
{
    public const string FunctionName = "VersusEventStart";

    public sealed class Request() : CommonFunctionModel.Request(VersusEventStart.FunctionName)
    {
        public int eventMinutes;
        public bool grantReward;
        public string PlrData = "";
        public string VersusEventDataKey = "";
    }

    public sealed class Response : CommonFunctionModel.Response;
}
