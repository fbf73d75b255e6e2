using System.Diagnostics.CodeAnalysis;
using System.Text;

namespace Lumavale.Async;

/// <summary>
/// Sends one request and reads its answer as a text, or as JSON into any other type. A failure is logged and passed to the result; no request is sent
/// twice. It is a failure, too, when the server is silent for 15 seconds.
/// </summary>
[NotPatchable]
public static class AsyncWebRequest
{
    public enum ServerRequestType { GET, POST, PUT }

    /// <summary>Reads the answers that are JSON. Setting it to null restores the usual one.</summary>
    [AllowNull]
    public static IJSONProcessor JsonProcessor { get => field ??= new JsonUtilityProcessor(); set; }

    /// <param name="body">JSON for a POST, any text for a PUT.</param>
    public static AsyncResult<T> SendRequest<T>(ServerRequestType type, string url, string? body = null) => Send<T>(type switch
    {
        ServerRequestType.GET => new HttpRequestMessage(HttpMethod.Get, url),
        ServerRequestType.POST => new HttpRequestMessage(HttpMethod.Post, url) { Content = new StringContent(body ?? "", Encoding.UTF8, "application/json") },
        ServerRequestType.PUT => new HttpRequestMessage(HttpMethod.Put, url) { Content = new StringContent(body ?? "") },
        _ => throw new ArgumentException("Invalid Server Request Type", nameof(type)),
    });

    /// <summary>Sends a form with its fields and files.</summary>
    public static AsyncResult<T> SendPostRequest<T>(string url, MultipartFormDataContent form) =>
        Send<T>(new HttpRequestMessage(HttpMethod.Post, url) { Content = form });

    /// <summary>Uploads a form to a server that asks for the deployment's "UploadAccessKey".</summary>
    public static AsyncResult<T> UpdateFile<T>(string url, MultipartFormDataContent form)
    {
        var request = new HttpRequestMessage(HttpMethod.Post, url) { Content = form };
        request.Headers.Add("api", EnvironmentSettings.Require("UploadAccessKey"));
        return Send<T>(request);
    }

    static AsyncResult<T> Send<T>(HttpRequestMessage request)
    {
        var result = new AsyncResult<T>();
        Run().Forget();
        return result;

        async Task Run()
        {
            T answer;
            string? body = null;
            try
            {
                body = Encoding.UTF8.GetString(await Web.Send(request));
                answer = typeof(T) == typeof(string) ? (T)(object)body : JsonProcessor.DeserialiseObject<T>(body);
            }
            catch (Exception error)
            {
                string message = $"Web request error ({request.RequestUri}):\n{error.Message} - {body ?? error.Data[Web.RefusedBody]}";
                EngineLog.Error(message);
                result.FailWithError(message);
                return;
            }
            result.Complete(answer);
        }
    }
}
