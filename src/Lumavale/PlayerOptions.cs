using Lumavale.Backend;
using Lumavale.Framework;
using Lumavale.Outside.Embedded;
using Lumavale.Services;
using Lumavale.Tutorial;

namespace Lumavale;

/// <summary>Lets the game begin with a player who has come further, by changing this machine's player in the embedded backend before the game logs in.</summary>
static class PlayerOptions
{
    static EmbeddedBackend Backend => EmbeddedBackend.Current ?? throw new InvalidOperationException("A player of a real server can't be changed from here");

    [Option("Makes the stored player a developer, who can open the debug console with F1. --player isDev=0 takes this back")]
    static void Developer() => Backend.EditDevicePlayer(player => player.SetStatistic(PlayerState.DeveloperStatistic, 1));

    [Option("Changes the stored player before the start: level=20,wedding=2,tasks=11,streak=3,CN=5000,ST=4,booster_hammer=3,isDev=1. "
        + "Currencies are set, items are added. The player has agreed to everything, and the tutorial is off. "
        + "tutorial=1 turns on the level's part of it, or all of it for level=1")]
    static void Player(string changes)
    {
        var backend = Backend;
        QVAnalyticsService.AgreeInAdvance(); // stored, so it also holds for later runs
        bool isTaught = changes.Split(',').Contains("tutorial=1");
        EventManager.Listen<GameStartupCompleteEvent>(() =>
        {
            if (Service.TryGet<FTUEService>() is not { } tutorial) return;
            tutorial.ToggleFTUEEnabled(isTaught);
            if (isTaught && ServerService.UserLoggedIn) tutorial.ForgetLevel(ServerService.User.CurrentMatch3Level);
        });
        backend.EditDevicePlayer(player =>
        {
            foreach (string change in changes.Split(','))
            {
                if (change.Split('=') is not [var name, var text] || !int.TryParse(text, out int number)) throw new Refusal($"\"{change}\" is not NAME=NUMBER");
                else if (name == "tutorial") continue;
                else if (name == "level") player.Core.Level = number;
                else if (name == "wedding") player.Core.BeginWedding(number);
                else if (name == "tasks") player.Core.CompletedTasks = [.. Enumerable.Range(1, number).Select(id => (long)id)];
                else if (name == "streak") (player.Core.WinStreak, player.Core.TotalWinStreak) = (number, number);
                else if (name == PlayerState.DeveloperStatistic) player.SetStatistic(name, number);
                else if (backend.Title.IsCurrency(name)) player.Inventory.SetBalance(name, number);
                else if (backend.Title.Find(name) != null) player.Inventory.Give(name, number);
                else throw new Refusal($"Nothing is called \"{name}\"");
            }
            player.Core.CompletedFTUEs = isTaught && player.Core.Level == 1 ? "" : FTUEService.AllCompleted;
        });
    }
}
