using System.Reflection;
using Lumavale.Outside.PlayFab;

namespace Lumavale.Outside.Embedded;

/// <summary>Runs the methods that are marked as <see cref="FunctionAttribute">functions</see>.</summary>
static class FunctionOperations
{
    /// <summary>The name of the function that only wraps another one, which its arguments name.</summary>
    const string Carrier = "CommonFunctionModel";

    static readonly Dictionary<(bool IsCarried, string Name), (MethodInfo Method, FunctionAttribute Mark)> functions =
        Marked.Methods<FunctionAttribute>().ToDictionary(found => (found.Mark.IsCarried, found.Method.Name));

    [Operation("CloudScript")]
    static JsonNode ExecuteFunction(Request request) => request.Once(() => Run(request));

    /// <summary>An older way to run functions, without a request id. The game uses it for one only, which may be carried out twice.</summary>
    [Operation]
    static JsonNode ExecuteCloudScript(Request request)
    {
        string name = request.Body.Name("FunctionName");
        return name == "FlagUserAsDev" ? Run(request) : throw Unknown((IsCarried: false, name));
    }

    static JsonNode Run(Request request)
    {
        string name = request.Body.Name("FunctionName");
        var arguments = request.Body.Object("FunctionParameter");
        (bool IsCarried, string Name) key = name == Carrier ? (true, arguments.Name("FunctionName")) : (false, name);
        if (!functions.TryGetValue(key, out var function)) throw Unknown(key);
        var call = new FunctionCall(request, arguments);
        try
        {
            if (function.Mark.IsForDevelopers) call.RequireDeveloper();
            function.Method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [call], null);
            return PlayFabJson.Write(new ExecuteFunctionResult { FunctionName = name, FunctionResult = call.Answer(function.Mark.TellsChanges) })!;
        }
        catch (Exception error) when (Refusal.For(error) is { Error.HttpCode: < 500 } refusal)
        {
            refusal.Result = PlayFabJson.Write(new ExecuteFunctionResult { FunctionName = name, Error = new(refusal.Error.ErrorName, refusal.Message, "") });
            throw refusal; // undoes the function's changes; the request itself succeeds, with this result
        }
    }

    static Refusal Unknown((bool IsCarried, string Name) key) =>
        new(PlayFabErrorCode.CloudScriptNotFound, $"There is no [Function{(key.IsCarried ? "(IsCarried = true)" : "")}] {key.Name}");
}
