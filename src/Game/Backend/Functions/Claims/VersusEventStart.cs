namespace Lumavale.Backend;

/// <summary>Begins a duel, and stores the event's record in the same step.</summary>
public static class VersusEventStart
{
    public const string FunctionName = "VersusEventStart";

    public sealed class Request() : CommonFunctionModel.Request(VersusEventStart.FunctionName)
    {
        public int eventMinutes;

        /// <summary>True to give unlimited lives for as long as the duel lasts.</summary>
        public bool grantReward;

        public string PlrData = "";
        public string VersusEventDataKey = "";
    }

    public sealed class Response : CommonFunctionModel.Response;
}
