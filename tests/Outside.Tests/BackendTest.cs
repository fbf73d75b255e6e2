using System.Text.Json.Nodes;
using Lumavale.Engine;
using Lumavale.Outside.Embedded;
using Lumavale.Outside.PlayFab;
using Lumavale.Tests;

namespace Lumavale.Outside;

/// <summary>The client and the embedded backend with the real title, and one player who is logged in.</summary>
public abstract class BackendTest : GameTest
{
    protected const string Me = "my-device";

    int requests;

    protected BackendTest()
    {
        ContentFolders.Open();
        KnownPrices.Apply();
        LogIn();
    }

    protected static PlayFabClient Client => PlayFabClient.Current;

    protected static EmbeddedBackend Backend => EmbeddedBackend.Current!;

    protected static string DatabaseFile => DataFolder.File("backend.db");

    /// <summary>All that is stored of the player.</summary>
    protected static string Stored => Read(player => System.Text.Json.JsonSerializer.Serialize(player.Stored));

    protected static T Read<T>(Func<PlayerState, T> read) => Backend.Edit(Me, read);

    protected static void Edit(Action<PlayerState> edit) => Read(player =>
    {
        edit(player);
        return true;
    });

    protected static T Ok<T>(Task<PlayFabResult<T>> call) where T : class
    {
        var (result, error) = StepUntil(call);
        Assert.Null(error);
        return result!;
    }

    protected static PlayFabErrorCode? ErrorOf<T>(Task<PlayFabResult<T>> call) where T : class => StepUntil(call).Error?.Error;

    protected static LoginResult LogIn(string device = Me) => Ok(Client.LoginWithCustomID(device, createAccount: true, PlayerCombinedInfoRequest.Everything));

    /// <summary>Ends the game and starts it again; in between its files may be touched.</summary>
    protected static void Restart(Action? between = null)
    {
        FrameLoop.Stop();
        between?.Invoke();
        FrameLoop.Start();
        KnownPrices.Apply();
    }

    /// <summary>JSON with single quotes; between two bars stands JSON that travels as a text.</summary>
    protected static JsonObject Json(string text) => JsonNode.Parse(string.Concat(
        text.Replace('\'', '"').Split('|').Select((part, i) => i % 2 == 0 ? part : JsonValue.Create(part).ToJsonString())))!.AsObject();

    /// <param name="name">A plus stands before a function that is marked IsCarried.</param>
    protected Task<PlayFabResult<ExecuteFunctionResult>> Send(string name, string arguments = "{}", string? id = null)
    {
        var parameter = Json(arguments);
        if (name[0] == '+') parameter["FunctionName"] = name[1..];
        return Client.ExecuteFunction(name[0] == '+' ? "CommonFunctionModel" : name, parameter, id ?? $"request {++requests}");
    }

    /// <summary>The result of a function that must succeed.</summary>
    protected JsonNode Run(string name, string arguments = "{}", string? id = null)
    {
        var answer = Ok(Send(name, arguments, id));
        Assert.Null(answer.Error);
        Assert.Null(answer.FunctionResult!["APIErrors"]);
        return answer.FunctionResult;
    }

    /// <summary>What the function's result holds for the game's updaters.</summary>
    protected JsonObject Updates(string name, string arguments = "{}") => Run(name, arguments)["CommonResponseData"]?.AsObject() ?? [];

    protected static void AssertHolds(string members, JsonNode? json) =>
        Assert.All(Json(members), member => Assert.Equal(member.Value?.ToJsonString(), json![member.Key]?.ToJsonString()));
}
