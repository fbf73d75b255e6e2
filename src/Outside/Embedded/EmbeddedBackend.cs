using Lumavale.Outside.PlayFab;

namespace Lumavale.Outside.Embedded;

/// <summary>
/// The game's backend inside the process: it answers the requests that a server would, from one SQLite file. Requests are carried out off the
/// main thread, one after the other in the order of their arrival; each is one transaction, and on the disk before it is answered.
/// </summary>
/// <param name="folder">Holds the database and the log of events. Nothing is opened before the first request.</param>
public sealed class EmbeddedBackend(string folder, Title title) : HttpMessageHandler
{
    /// <summary>An address that no network knows.</summary>
    public static readonly Uri Address = new("https://backend.invalid/");

    readonly Lock gate = new();
    Task last = Task.CompletedTask;
    Database? database;
    bool isClosed;

    /// <summary>The running game's; none when it talks to a real server.</summary>
    public static EmbeddedBackend? Current => PlayFabSettings.Instance.Embedded;

    /// <summary>As whom the game logs in on this machine.</summary>
    public static string DeviceLogin => $"Standalone-{Device.UniqueId}";

    /// <summary>What all players get. Change it only while no call is under way.</summary>
    public Title Title => title;

    /// <summary>
    /// The app store's word that a player has paid: credits the product once for each order id. It is no request, so no client can send it.
    /// </summary>
    public Task<PlayFabResult<EmptyResult>> CreditOrder(string playerId, string orderId, string itemId, float patience = float.PositiveInfinity) => OutsideWorld.Call(
        "Backend.CreditOrder",
        () => Enqueue(
            backend =>
            {
                Orders.Credit(backend, playerId, orderId, itemId);
                return new PlayFabResult<EmptyResult>(new EmptyResult(), null);
            },
            refusal => refusal.Error),
        fault => PlayFabError.Of(fault), patience);

    /// <summary>The operator's way in, for tests and tools: reads or changes the player with this login, who is made if need be. Blocks until it is stored.</summary>
    /// <param name="edit">Runs on another thread, and must not touch the engine.</param>
    public T Edit<T>(string customId, Func<PlayerState, T> edit) => Await(Enqueue(
        backend =>
        {
            var player = new PlayerState(backend, backend.Players.LogIn(Players.CustomLogin, customId, mayCreate: true).Player);
            var result = edit(player);
            player.Save();
            return result;
        },
        refusal => throw refusal));

    /// <summary><see cref="Edit"/> for the player as whom the game logs in on this machine. A running game learns of changes at its next login.</summary>
    public T EditDevicePlayer<T>(Func<PlayerState, T> edit) => Edit(DeviceLogin, edit);

    /// <inheritdoc cref="EditDevicePlayer{T}"/>
    public void EditDevicePlayer(Action<PlayerState> edit) => EditDevicePlayer(player =>
    {
        edit(player);
        return true;
    });

    /// <summary>Keeps the database under another name; the next request finds an empty one. Blocks until that is done.</summary>
    public void SetDatabaseAside() => Await(After(() =>
    {
        database?.Dispose();
        database = null;
        return Database.SetAside(Path.Combine(folder, Database.FileName));
    }));

    /// <summary>Reads the player with this id, however they log in, and changes nothing. None when there is no such player.</summary>
    public PlayerState? Inspect(string playerId) =>
        Await(Enqueue<PlayerState?>(backend => new PlayerState(backend, backend.Players.Load(playerId)), _ => null));

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken) =>
        Enqueue(backend => Router.Answer(backend, request), Router.Refuse).WaitAsync(cancellationToken);

    /// <summary>What has arrived is still carried out.</summary>
    protected override void Dispose(bool disposing)
    {
        if (disposing) After(Close).Wait();
        base.Dispose(disposing);
    }

    internal Task<T> Enqueue<T>(Func<Transaction, T> work, Func<Refusal, T> refused)
    {
        // Read on arrival: when the worker's turn comes, the main thread may be in another frame.
        var (now, seed, device) = (OutsideWorld.UtcNow, OutsideWorld.Seed, DeviceLogin);
        return After(() =>
        {
            try
            {
                if (isClosed) throw new Refusal(PlayFabErrorCode.ServiceUnavailable, "The backend has been closed");
                database ??= Database.Open(Path.Combine(folder, Database.FileName));
                return database.InTransaction(() => work(new Transaction(database, title, now, seed, folder, device)));
            }
            catch (Exception error) { return refused(Refusal.For(error)); }
        });
    }

    Task<T> After<T>(Func<T> work)
    {
        lock (gate) return (Task<T>)(last = last.ContinueWith(_ => work(), TaskScheduler.Default));
    }

    /// <summary>A task's own way to wait may run it on the waiting thread, and then nobody sees that it touches the engine.</summary>
    static T Await<T>(Task<T> work)
    {
        ((IAsyncResult)work).AsyncWaitHandle.WaitOne();
        return work.GetAwaiter().GetResult();
    }

    bool Close()
    {
        database?.Dispose();
        return isClosed = true;
    }
}
