namespace Lumavale.Backend;

/// <summary>The function that runs small functions by their names; see <see cref="User.RunCommonServerScript{T}"/>.</summary>
public static class CommonFunctionModel
{
    public const string FunctionName = "CommonFunctionModel";

    /// <param name="fixedName">The inner function that a derived request always names.</param>
    public class Request(string? fixedName = null) : AzureRequestCommon
    {
        public string? FunctionName { get => fixedName ?? field; set; }
    }

    public class Response : AzureResponseCommon
    {
        public string? FunctionName;
    }
}
