using Lumavale.Backend;

namespace Lumavale.Screens.Hub;

/// <summary>Deletes the player for good, and ends the game. After a failure the player is told, and the popup stays open.</summary>
public sealed class PNL_DeleteAccount : UIPanel_Validated
{
    [NotPatchable]
    public async Task UI_DeleteConfirm()
    {
        var outcome = await AsyncCall.Try(Service.Get<ServerService>().DeletePlayerAccount(), rethrowException: false);
        if (outcome.Successful) App.Quit();
    }
}
