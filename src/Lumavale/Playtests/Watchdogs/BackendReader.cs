using Lumavale.Backend;
using Lumavale.Outside;
using Lumavale.Outside.Embedded;

namespace Lumavale.Playtests;

/// <summary>Reads the player's data in the backend after each call, because nothing else changes it.</summary>
sealed class BackendReader
{
    readonly Action<string, PlayerState> onRead;
    User? user;
    string? lastCall;

    /// <param name="onRead">Gets the name of the last call, and the player after it.</param>
    public BackendReader(Action<string, PlayerState> onRead)
    {
        this.onRead = onRead;
        // A call is carried out as soon as it is made. So it is enough to read before the next call and after each frame.
        OutsideWorld.Called += call =>
        {
            Read();
            lastCall = call;
        };
    }

    /// <summary>Called after each frame.</summary>
    public void Read()
    {
        if (!ServerService.UserLoggedIn || (lastCall == null && user == ServerService.User)) return;
        user = ServerService.User;
        if (EmbeddedBackend.Current!.Inspect(user.UserData.UserMasterId) is { } player) onRead(lastCall ?? "", player);
        lastCall = null;
    }
}
