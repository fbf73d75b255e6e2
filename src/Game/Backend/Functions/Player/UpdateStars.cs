namespace Lumavale.Backend;

/// <summary>Gives back missing stars, counted by levels and tasks. The backend knows the function by another name.</summary>
public static class UpdateStars
{
    public const string FunctionName = "NewUser";

    public sealed class Request() : CommonFunctionModel.Request(UpdateStars.FunctionName)
    {
        public int starSpend;
        public int starGain;
        public int starExpected;
        public int starCurrent;
    }

    public sealed class Response : CommonFunctionModel.Response;
}
