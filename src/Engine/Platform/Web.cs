using System.Diagnostics.CodeAnalysis;
using System.Net;
using System.Text;

namespace Lumavale.Engine;

/// <summary>
/// Sends web requests and brings the answers back to the main thread. Throws an <see cref="HttpRequestException"/> for an answer that is too large or not a
/// success, and a <see cref="TimeoutException"/> when the server falls silent.
/// </summary>
[NotPatchable]
public static class Web
{
    /// <summary>Key in the exception's data for the text that came with an answer that is not a success.</summary>
    public const string RefusedBody = "Body";

    /// <summary>Seconds that may pass without a byte.</summary>
    public const float Patience = 15;

    const int LargestAnswer = 64 << 20;

    static HttpMessageHandler handler = MakeNetwork(followsRedirections: true);
    static HttpClient client = MakeClient(handler);

    /// <summary>The network without redirections, for requests that show a ticket or a key: another host must not get to see it.</summary>
    public static HttpMessageHandler Direct { get; } = MakeNetwork(followsRedirections: false);

    static readonly HttpClient directClient = MakeClient(Direct);

    /// <summary>What answers all requests: the network, or a service inside the program.</summary>
    public static HttpMessageHandler Handler
    {
        get => handler;
        set
        {
            handler = value;
            client = MakeClient(value);
        }
    }

    public static bool IsAddress(string text, [NotNullWhen(true)] out Uri? address) =>
        Uri.TryCreate(text, UriKind.Absolute, out address) && (address.Scheme == Uri.UriSchemeHttps || address.Scheme == Uri.UriSchemeHttp);

    public static Task<byte[]> Get(Uri address, float timeoutSeconds = Patience, CancellationToken token = default, Action<long>? onProgress = null) =>
        Send(new HttpRequestMessage(HttpMethod.Get, address), timeoutSeconds, token, onProgress);

    /// <summary>Sends the request and returns the whole body of a successful answer.</summary>
    /// <param name="onProgress">Called, on any thread, with the number of bytes that have arrived by now.</param>
    public static Task<byte[]> Send(
        HttpRequestMessage request, float timeoutSeconds = Patience, CancellationToken token = default, Action<long>? onProgress = null)
    {
        // A request with headers may show a ticket or a key.
        var current = request.Headers.Any() && handler is SocketsHttpHandler ? directClient : client;
        return Worker.Collect(Task.Run(async () =>
        {
            using var limit = CancellationTokenSource.CreateLinkedTokenSource(token);
            RenewLimit();
            try
            {
                using (request)
                using (var answer = await current.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, limit.Token))
                {
                    if (answer.IsSuccessStatusCode) return await Read(answer.Content, count =>
                    {
                        RenewLimit();
                        onProgress?.Invoke(count);
                    }, limit.Token);
                    throw new HttpRequestException($"The server answered {(int)answer.StatusCode} {answer.StatusCode}", null, answer.StatusCode)
                    {
                        Data = { [RefusedBody] = Encoding.UTF8.GetString(await Read(answer.Content, null, limit.Token)) },
                    };
                }
            }
            catch (OperationCanceledException) when (!token.IsCancellationRequested)
            {
                throw new TimeoutException($"{request.RequestUri} did not answer within {timeoutSeconds} s");
            }

            void RenewLimit() => limit.CancelAfter(TimeSpan.FromSeconds(timeoutSeconds));
        }, CancellationToken.None));
    }

    static async Task<byte[]> Read(HttpContent content, Action<long>? onProgress, CancellationToken token)
    {
        var body = new MemoryStream();
        byte[] part = new byte[1 << 16];
        try
        {
            using var source = await content.ReadAsStreamAsync(token);
            // The first length is the one that the server announces, the others are what has come.
            for (long length = content.Headers.ContentLength ?? 0; length <= LargestAnswer; length = body.Length)
            {
                int count = await source.ReadAsync(part, token);
                if (count == 0) return body.ToArray();
                body.Write(part, 0, count);
                onProgress?.Invoke(body.Length);
            }
        }
        catch (IOException error) { throw new HttpRequestException("The answer broke off", error); }
        throw new HttpRequestException($"The answer is larger than {LargestAnswer >> 20} MB");
    }

    static HttpClient MakeClient(HttpMessageHandler handler) => new(handler, disposeHandler: false) { Timeout = Timeout.InfiniteTimeSpan };

    static SocketsHttpHandler MakeNetwork(bool followsRedirections) => new()
    {
        AllowAutoRedirect = followsRedirections,
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
        AutomaticDecompression = DecompressionMethods.All,
    };
}
