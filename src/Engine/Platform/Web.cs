using System.Net;

namespace Lumavale.Engine;

/// <summary>
/// Web requests that come back on the main thread. An answer that is too slow, too large or not a success is an <see cref="HttpRequestException"/>
/// or a <see cref="TimeoutException"/>.
/// </summary>
public static class Web
{
    const long LargestAnswer = 64 << 20;

    static HttpMessageHandler handler = new SocketsHttpHandler { PooledConnectionLifetime = TimeSpan.FromMinutes(5), AutomaticDecompression = DecompressionMethods.All };
    static HttpClient client = MakeClient();

    /// <summary>What answers all requests: the network, or a service inside the program.</summary>
    public static HttpMessageHandler Handler
    {
        get => handler;
        set
        {
            handler = value;
            client = MakeClient();
        }
    }

    public static Task<byte[]> Get(Uri address, float timeoutSeconds = 15, CancellationToken token = default) =>
        Send(new HttpRequestMessage(HttpMethod.Get, address), timeoutSeconds, token);

    /// <summary>Sends the request and returns the whole body of a successful answer.</summary>
    public static Task<byte[]> Send(HttpRequestMessage request, float timeoutSeconds = 15, CancellationToken token = default)
    {
        var current = client;
        return Worker.Collect(Task.Run(async () =>
        {
            using var limit = CancellationTokenSource.CreateLinkedTokenSource(token);
            limit.CancelAfter(TimeSpan.FromSeconds(timeoutSeconds));
            try
            {
                using (request)
                using (var answer = await current.SendAsync(request, limit.Token))
                {
                    answer.EnsureSuccessStatusCode();
                    return await answer.Content.ReadAsByteArrayAsync(limit.Token);
                }
            }
            catch (OperationCanceledException) when (!token.IsCancellationRequested)
            {
                throw new TimeoutException($"{request.RequestUri} did not answer within {timeoutSeconds} s");
            }
        }, CancellationToken.None));
    }

    static HttpClient MakeClient() => new(handler, disposeHandler: false) { MaxResponseContentBufferSize = LargestAnswer, Timeout = Timeout.InfiniteTimeSpan };
}
