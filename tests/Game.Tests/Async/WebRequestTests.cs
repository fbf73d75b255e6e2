using System.Net;
using System.Net.Sockets;
using System.Text;
using Lumavale.Tests;

namespace Lumavale.Async;

/// <summary>Requests over the network to a server that answers word for word what a test wants.</summary>
public class WebRequestTests : GameTest
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    string request = "";

    sealed record Answer(int Number, string Text);

    string Serve(string? answer)
    {
        listener.Start();
        Task.Run(async () =>
        {
            using var client = await listener.AcceptTcpClientAsync();
            byte[] buffer = new byte[1 << 16];
            var stream = client.GetStream();
            do request += Encoding.UTF8.GetString(buffer, 0, await stream.ReadAsync(buffer));
            while (!request.Contains("\r\n\r\n") || (request.Contains("POST") && !request.EndsWith('}')));
            if (answer == null) await stream.CopyToAsync(Stream.Null); // until the other side gives up
            else await stream.WriteAsync(Encoding.UTF8.GetBytes(answer.Replace("|", "\r\n")));
        });
        return $"http://{listener.LocalEndpoint}/levels";
    }

    public override void Dispose()
    {
        listener.Stop();
        base.Dispose();
    }

    [Fact]
    public void A_json_answer_becomes_a_record()
    {
        string url = Serve("HTTP/1.1 200 OK|Content-Length: 28||{\"number\":7,\"text\":\"sieben\"}");
        var result = AsyncWebRequest.SendRequest<Answer>(AsyncWebRequest.ServerRequestType.POST, url, """{"id":1}""");
        Assert.Equal(new Answer(7, "sieben"), StepUntil(result.Task));
        Assert.StartsWith("POST /levels HTTP/1.1", request);
        Assert.Contains("Content-Type: application/json", request);
        Assert.EndsWith("""{"id":1}""", request);
    }

    [Theory]
    [InlineData("HTTP/1.1 503 Busy|Content-Length: 0||", "503")]
    [InlineData("HTTP/1.1 200 OK|Content-Length: 50||{\"number\":", "Web request error")]
    [InlineData("HTTP/1.1 200 OK|Content-Length: 900000000||", "Web request error")]
    [InlineData("HTTP/1.1 200 OK|Content-Length: 5||hello", "invalid start of a value")]
    public void An_answer_that_is_no_good_fails_the_result(string answer, string problem)
    {
        string url = Serve(answer);
        var result = AsyncWebRequest.SendRequest<Answer>(AsyncWebRequest.ServerRequestType.GET, url);
        Assert.Throws<InvalidOperationException>(() => StepUntil(result.Task));
        Assert.Contains(url, result.Error);
        Assert.Contains(problem, Assert.Single(TakeErrors()));
    }

    [Fact]
    public void A_server_that_is_gone_or_silent_is_a_failure_too()
    {
        string url = Serve(null);
        Assert.Throws<TimeoutException>(() => StepUntil(Web.Get(new Uri(url), timeoutSeconds: .1f)));
        listener.Stop();
        Assert.Throws<HttpRequestException>(() => StepUntil(Web.Get(new Uri(url))));
    }
}
