/*
 * Tests how calls travel to the backend and back: their timing and order in frames, repeatable
 * runs, planned faults, and the same client over real HTTP. The first tests use the inherited
 * Client, whose answers arrive as frames are stepped. The socket tests put an HttpListener on a
 * free local port, and Serve hands its requests to the same Backend, so both clients see one
 * player.
 */
using System.Net;
using System.Net.Sockets;
using Lumavale.Engine;
using Lumavale.Outside.PlayFab;

namespace Lumavale.Outside;

/// <summary>The way between the game and the backend.</summary>
public class LineTests : BackendTest
{
    [Fact]
    public void Answers_come_on_the_main_thread_after_the_delay_in_the_order_of_the_calls()
    {
        var heard = new List<string>();
        int start = Time.Frame;
        // Notes the frames since the start and the thread on which the awaiting code goes on. A
        // failed call is noted like the others, as its error is in the result and isn't thrown.
        async Task Hear(string name, Task call)
        {
            await call;
            heard.Add($"{name} {Time.Frame - start} {MainThread.IsCurrent}");
        }

        OutsideWorld.DelayFrames = 4;
        OutsideWorld.Fail(Fault.Late, on: "ContinueLevel");
        // Hits only the first GetTime call below; the second one is answered normally.
        OutsideWorld.Fail(Fault.Outage, on: "GetTime");
        StepUntil(Task.WhenAll(
            Hear("late", Send("ContinueLevel")), Hear("large", Client.GetCatalogItems("Main")), Hear("failed", Client.GetTime()), Hear("small", Client.GetTime())));
        // The three calls without a late fault arrive after the 4 frames of delay, in call order,
        // whatever their size or success. The late one takes 300 frames more, 304 in all, and
        // doesn't hold up those behind it.
        Assert.Equal(["large 4 True", "failed 4 True", "small 4 True", "late 304 True"], heard);
    }

    [Fact]
    public void Without_a_window_another_run_has_the_same_ids_and_times()
    {
        // Passes some time and then grants an item, so that the stored text depends on both the
        // clock and a new instance id.
        string Play()
        {
            Step(30);
            Run("GrantItemDirectly", "{'ItemId':'gift_lives'}");
            return Stored;
        }

        string first = Play();
        // The second run gets a data folder of its own, so nothing stored by the first can make
        // the texts equal.
        Restart(() => DataFolder.Path = DataFolder.File("second run"));
        LogIn();
        Assert.Equal(first, Play());
    }

    [Fact]
    public void Faults_are_read_from_text()
    {
        // The parts are fault, operation and count. Case doesn't matter in the fault's name, and
        // an empty operation stays an empty string.
        Assert.Equal(new PlannedFault(Fault.LostAfter, "CompleteLevel", 2), PlannedFault.Parse("lostafter:CompleteLevel:2"));
        Assert.Equal(new PlannedFault(Fault.Outage, "", PlannedFault.Always), PlannedFault.Parse("Outage::always"));
        // An unknown name, a bare number and a count of zero are all refused.
        Assert.All(["Slow", "99", "Late:x:0"], text => Assert.Throws<FormatException>(() => PlannedFault.Parse(text)));
    }

    [Fact]
    public void The_same_client_reaches_the_same_backend_through_a_real_socket()
    {
        var address = new Uri($"http://127.0.0.1:{FreePort()}/");
        using var server = new HttpListener { Prefixes = { address.ToString() } };
        server.Start();
        var backend = new HttpMessageInvoker(Backend, disposeHandler: false);
        // Read by the server loop only after a request has arrived, so setting it before a call
        // already affects that call, though the loop is waiting by then.
        bool isProxyPage = false;
        _ = Task.Run(async () =>
        {
            while (true) await Serve(await server.GetContextAsync(), isProxyPage ? null : backend);
        });
        using var network = new SocketsHttpHandler { UseProxy = false };
        using var client = new PlayFabClient("10CA1", address, network);

        // No account may be created here, so this login succeeds only if the backend already knows
        // the player of the other client.
        Assert.Equal(Client.Context!.PlayFabId, Ok(client.LoginWithCustomID(Me, createAccount: false)).PlayFabId);
        Assert.Null(Ok(client.ExecuteFunction("ContinueLevel", Json("{'continueCost':1200}"), "a")).Error);
        Assert.Equal(PlayFabErrorCode.InsufficientFunds, ErrorOf(client.PurchaseItem("Hammer3", "CN", 1500, "b")));
        // 1500 coins less 1200 for continuing leave 300, too few for Hammer3. The client without a
        // socket sees the same balance.
        Assert.Equal(300, Ok(Client.GetUserInventory()).VirtualCurrency["CN"]);

        isProxyPage = true;
        Assert.Equal(PlayFabErrorCode.JsonParseError, ErrorOf(client.GetTime()));
        // Nothing listens on this new port, so the connection itself fails, unlike the page above,
        // which arrives but isn't JSON.
        using var nowhere = new PlayFabClient("10CA1", new Uri($"http://127.0.0.1:{FreePort()}/"), network);
        Assert.Equal(PlayFabErrorCode.ConnectionError, ErrorOf(nowhere.GetTime()));
        // Only on this machine may a login travel without https.
        Assert.Throws<ArgumentException>(() => new PlayFabClient("10CA1", new Uri("http://example.org/"), network));
    }

    [Fact]
    public void A_ticket_is_shown_to_no_other_host_that_a_redirection_names()
    {
        var address = new Uri($"http://127.0.0.1:{FreePort()}/");
        var elsewhere = new Uri($"http://127.0.0.1:{FreePort()}/");
        // One listener serves both ports, so a client that followed the redirection would be noted
        // in the list as well.
        using var server = new HttpListener { Prefixes = { address.ToString(), elsewhere.ToString() } };
        server.Start();
        var asked = new List<int>();
        _ = Task.Run(async () =>
        {
            while (true)
            {
                var web = await server.GetContextAsync();
                // Noted before the answer is closed, so the list is up to date once the client has
                // its result.
                asked.Add(web.Request.Url!.Port);
                web.Response.StatusCode = 307;
                web.Response.RedirectLocation = new Uri(elsewhere, web.Request.Url.AbsolutePath).ToString();
                web.Response.Close();
            }
        });
        using var client = new PlayFabSettings { Address = address.ToString() }.Client;
        client.Context = Client.Context;
        // The redirection itself is taken as the answer, and its empty body can't be read as JSON.
        Assert.Equal(PlayFabErrorCode.JsonParseError, ErrorOf(client.GetTime()));
        Assert.Equal([address.Port], asked);
    }

    static async Task Serve(HttpListenerContext web, HttpMessageInvoker? backend)
    {
        using var request = new HttpRequestMessage(new HttpMethod(web.Request.HttpMethod), web.Request.Url) { Content = new StreamContent(web.Request.InputStream) };
        // Content headers such as Content-Type aren't accepted among the request headers; this
        // method then returns false instead of throwing, and they are left out.
        foreach (string name in web.Request.Headers) request.Headers.TryAddWithoutValidation(name, web.Request.Headers[name]);
        // Without a backend it answers with status 200 and a web page, as a hotel's network does
        // before its login.
        using var answer = backend == null ? new() { Content = new StringContent("<html>Welcome to the hotel</html>") } : await backend.SendAsync(request, default);
        web.Response.StatusCode = (int)answer.StatusCode;
        web.Response.Close(await answer.Content.ReadAsByteArrayAsync(), willBlock: true);
    }

    static int FreePort()
    {
        // Port 0 lets the system choose a free port, which is released on return so that the
        // caller can listen on it.
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }
}
