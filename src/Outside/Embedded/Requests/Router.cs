using System.Net;
using System.Reflection;
using System.Text;
using Lumavale.Outside.PlayFab;

namespace Lumavale.Outside.Embedded;

/// <summary>Hands each web request to its operation and sends the answer back. It checks size, JSON, session and entity.</summary>
static class Router
{
    const int LargestBody = 1 << 20;

    static readonly Dictionary<string, (MethodInfo Method, OperationAttribute Mark)> operations =
        Marked.Methods<OperationAttribute>().ToDictionary(found => $"/{found.Mark.Api}/{found.Method.Name}");

    public static HttpResponseMessage Answer(Transaction backend, HttpRequestMessage message)
    {
        var address = message.RequestUri!;
        string text = ReadBody(message);
        if (address.AbsolutePath.StartsWith(FileOperations.TransferPath, StringComparison.Ordinal))
            return Reply(HttpStatusCode.OK, FileOperations.Transfer(backend.Database, message.Method, address, text));
        if (message.Method != HttpMethod.Post || !operations.TryGetValue(address.AbsolutePath, out var operation))
            throw new Refusal(PlayFabErrorCode.InvalidAPIEndpoint, "There is no such operation", HttpStatusCode.NotFound);

        var body = Fields.Parse(text, "The request");
        var request = new Request(backend, body, address, operation.Mark.IsLogin ? "" : Identify(backend, message, body, operation.Mark.Api));
        var data = (JsonNode?)operation.Method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [request], null);
        request.Finish();
        return Succeed(data ?? new JsonObject());
    }

    public static HttpResponseMessage Refuse(Refusal refusal)
    {
        if (refusal.Result != null) return Succeed(refusal.Result);
        var error = refusal.Error;
        return Reply((HttpStatusCode)error.HttpCode, new JsonObject
        {
            ["code"] = error.HttpCode,
            ["status"] = error.HttpStatus,
            ["error"] = error.ErrorName,
            ["errorCode"] = (int)error.Error,
            ["errorMessage"] = error.ErrorMessage,
        }.ToJsonString());
    }

    /// <summary>The player of the request's session. A request that names another player or entity is refused.</summary>
    static string Identify(Transaction backend, HttpRequestMessage message, Fields body, string api)
    {
        string header = api == "Client" ? Sessions.Ticket : Sessions.EntityToken;
        string player = backend.Sessions.OwnerOf(header, message.Headers.TryGetValues(header, out var values) ? values.First() : "");
        bool namesOtherPlayer = body.Has("PlayFabId") && body.Text("PlayFabId") != player;
        if (namesOtherPlayer || (body.Has("Entity") && body.Object("Entity").Text("Id") != Player.EntityOf(player).Id))
            throw Refusal.NotYours("The request names another player than its session");
        return player;
    }

    static string ReadBody(HttpRequestMessage message)
    {
        if (message.Content == null) return "";
        try { message.Content.LoadIntoBufferAsync(LargestBody).GetAwaiter().GetResult(); }
        catch (HttpRequestException) { throw new Refusal(PlayFabErrorCode.BodyTooLarge, "The request is too large", HttpStatusCode.RequestEntityTooLarge); }
        return Encoding.UTF8.GetString(message.Content.ReadAsByteArrayAsync().GetAwaiter().GetResult());
    }

    static HttpResponseMessage Succeed(JsonNode data) =>
        Reply(HttpStatusCode.OK, new JsonObject { ["code"] = 200, ["status"] = "OK", ["data"] = data }.ToJsonString());

    static HttpResponseMessage Reply(HttpStatusCode status, string json) =>
        new(status) { Content = new StringContent(json, Encoding.UTF8, "application/json") };
}
