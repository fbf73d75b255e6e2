namespace Lumavale.Backend;

/// <summary>The function that runs small functions by their names; see <see cref="User.RunCommonServerScript{T}"/>.</summary>
public static class CommonFunctionModel
{
    public const string FunctionName = "CommonFunctionModel";

    /// <param name="functionName">The name of the small function.</param>
    public abstract class Request(string functionName) : AzureRequestCommon
    {
        public string FunctionName => functionName;
    }

    public class Response : AzureResponseCommon
    {
        public string? FunctionName;
    }
}
