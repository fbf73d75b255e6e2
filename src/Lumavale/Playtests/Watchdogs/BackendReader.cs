using Lumavale.Backend;
using Lumavale.Outside;
using Lumavale.Outside.Embedded;

namespace Lumavale.Playtests;

/// <summary>Reads the player as the backend holds them after each call: nothing else changes them.</summary>
sealed class BackendReader
{
    readonly Action<string, PlayerState> read;
    User? user;
    string? lastCall;

    /// <param name="read">Is told the last call, and what it has left.</param>
    public BackendReader(Action<string, PlayerState> read)
    {
        this.read = read;
        // A call is carried out as soon as it has set out, so a look before the next one and one after the last miss nothing.
        OutsideWorld.Called += call =>
        {
            Read();
            lastCall = call;
        };
    }

    /// <summary>After each frame.</summary>
    public void Read()
    {
        if (!ServerService.UserLoggedIn || lastCall == null && user == ServerService.User) return;
        user = ServerService.User;
        if (EmbeddedBackend.Current!.Inspect(user.UserData.UserMasterId) is { } player) read(lastCall ?? "", player);
        lastCall = null;
    }
}
