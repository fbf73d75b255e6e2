using System.Net;
using System.Net.Http.Headers;
using System.Text;
using System.Text.Json;

namespace Lumavale.Outside.PlayFab;

/// <summary>
/// The client of the game backend. Every operation is called on the main thread and answers there in a later frame, with a result or an error. Only
/// <see cref="GetFile"/> and <see cref="PutFile"/> can throw because of a bad connection or a server's error. Calls are made as the player of the last
/// login.
/// </summary>
public sealed partial class PlayFabClient : IDisposable
{
    const int LargestAnswer = 16 << 20;

    const float TimeoutSeconds = 14;

    readonly HttpClient http;

    public PlayFabClient(string titleId, Uri address, HttpMessageHandler handler)
    {
        if (!IsSafe(address))
            throw new ArgumentException($"Tickets would travel to {address} in the clear: the address must begin with https", nameof(address));
        TitleId = titleId;
        http = new HttpClient(handler, disposeHandler: false)
        {
            BaseAddress = address,
            Timeout = TimeSpan.FromSeconds(TimeoutSeconds),
            MaxResponseContentBufferSize = LargestAnswer,
        };
    }

    /// <summary>The running game's client, as <see cref="PlayFabSettings"/> describe it.</summary>
    public static PlayFabClient Current => PlayFabSettings.Instance.Client;

    public string TitleId { get; }

    /// <summary>Null before the first login.</summary>
    public PlayFabAuthenticationContext? Context { get; set; }

    /// <summary>Downloads from an address that <see cref="GetFiles"/> gave. Throws an <see cref="HttpRequestException"/> when that fails.</summary>
    public async Task<string> GetFile(string url)
    {
        var (status, text) = await Transfer("GetFile", HttpMethod.Get, url, null);
        return status == HttpStatusCode.OK ? text : throw new HttpRequestException($"Failed to download file: {(int)status} {status}", null, status);
    }

    /// <summary>Uploads to an address that <see cref="InitiateFileUploads"/> gave. Throws an <see cref="HttpRequestException"/> when there is no answer.</summary>
    public async Task<HttpStatusCode> PutFile(string url, string json) => (await Transfer("PutFile", HttpMethod.Put, url, json)).Status;

    public void Dispose() => http.Dispose();

    /// <summary>Sends any operation by its path, such as "Client/GetTime".</summary>
    /// <param name="subject">Added to the call's name, so that faults can be planned for some calls of an operation.</param>
    public Task<PlayFabResult<T>> Post<T>(string path, JsonObject request, string? subject = null) where T : class
    {
        string body = request.ToJsonString();
        var context = Context;
        string name = $"Backend.{path[(path.IndexOf('/') + 1)..]}{(subject == null ? "" : "." + subject)}";
        return OutsideWorld.Call(name, () => Send<T>(path, body, context), fault => PlayFabError.Of(fault), TimeoutSeconds);
    }

    async Task<PlayFabResult<T>> Send<T>(string path, string body, PlayFabAuthenticationContext? context) where T : class
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, path) { Content = AsContent(body) };
        if (context != null && path.StartsWith("Client/", StringComparison.Ordinal))
            request.Headers.TryAddWithoutValidation("X-Authorization", context.ClientSessionTicket);
        else if (context != null) request.Headers.TryAddWithoutValidation("X-EntityToken", context.EntityToken);
        try
        {
            // Even an answer that is there at once is read on another thread.
            using var answer = await http.SendAsync(request).ConfigureAwait(ConfigureAwaitOptions.ForceYielding);
            return Unwrap<T>(answer.StatusCode, await answer.Content.ReadAsByteArrayAsync().ConfigureAwait(false));
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException) { return PlayFabError.NoAnswer(error.Message); }
    }

    static PlayFabResult<T> Unwrap<T>(HttpStatusCode status, byte[] body) where T : class
    {
        try
        {
            using var document = JsonDocument.Parse(JsonText.WithoutHalfLetters(Encoding.UTF8.GetString(body)));
            var envelope = document.RootElement;
            if (status == HttpStatusCode.OK) return new PlayFabResult<T>(PlayFabJson.Read<T>(envelope.GetProperty("data")) ?? throw new JsonException(), null);
            var code = (PlayFabErrorCode)envelope.GetProperty("errorCode").GetInt32();
            return new PlayFabError(status, code, envelope.GetProperty("errorMessage").ToString()) { ErrorName = envelope.GetProperty("error").ToString() };
        }
        catch (Exception error) when (error is JsonException or KeyNotFoundException or InvalidOperationException or FormatException)
        {
            // This isn't the backend's answer, but comes from a proxy or a hotel's login page.
            return new PlayFabError(status, PlayFabErrorCode.JsonParseError, "Received no data in response that can be read");
        }
    }

    /// <summary>Sends no ticket: whoever knows the address may use it.</summary>
    Task<(HttpStatusCode Status, string Text)> Transfer(string name, HttpMethod method, string url, string? json)
    {
        return OutsideWorld.Call($"Backend.{name}", Send, Fail, TimeoutSeconds);

        async Task<(HttpStatusCode, string)> Send()
        {
            using var request = new HttpRequestMessage(method, url) { Content = json == null ? null : AsContent(json) };
            try
            {
                using var answer = await http.SendAsync(request).ConfigureAwait(false);
                return (answer.StatusCode, await answer.Content.ReadAsStringAsync().ConfigureAwait(false));
            }
            catch (OperationCanceledException error) { throw new HttpRequestException(PlayFabError.NoAnswer(error.Message).ErrorMessage, error); }
        }

        static (HttpStatusCode, string) Fail(Fault fault)
        {
            var error = PlayFabError.Of(fault);
            if (fault is Fault.LostBefore or Fault.LostAfter) throw new HttpRequestException(error.ErrorMessage);
            return ((HttpStatusCode)error.HttpCode, "");
        }
    }

    static StringContent AsContent(string json) => new(json, new MediaTypeHeaderValue("application/json"));

    static bool IsSafe(Uri address) => address.Scheme == Uri.UriSchemeHttps || (address.Scheme == Uri.UriSchemeHttp && address.IsLoopback);
}
