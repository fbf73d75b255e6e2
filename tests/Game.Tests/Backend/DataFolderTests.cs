using Lumavale.Tests;

namespace Lumavale.Backend;

/// <summary>The player's files, and what becomes of the player when some of them are spoilt. Whatever the game learns to write is tried, too.</summary>
public class DataFolderTests : PlayerGameTest
{
    const string Save = "backend.db";

    [Theory]
    [InlineData("emptied"), InlineData("cut short"), InlineData("filled with junk"), InlineData("deleted")]
    public void The_save_alone_is_enough_to_know_the_player(string fate)
    {
        Start(level: 9, coins: 4321);
        string id = Player.UserData.UserMasterId;
        App.SetFocus(false);
        Stop();
        foreach (string file in Directory.GetFiles(DataFolder.Path, "*", SearchOption.AllDirectories).Where(file => !Path.GetFileName(file).StartsWith(Save)))
        {
            byte[] content = File.ReadAllBytes(file);
            if (fate == "deleted") File.Delete(file);
            else if (fate == "emptied") File.WriteAllBytes(file, []);
            else if (fate == "cut short") File.WriteAllBytes(file, content[..(content.Length / 2)]);
            else File.WriteAllBytes(file, new byte[content.Length]);
        }
        Services.QVAnalyticsService.AgreeInAdvance();
        Start();
        Assert.Equal((id, 9, 4321), (Player.UserData.UserMasterId, Player.CurrentMatch3Level, Player.Currency.Coins));
        Assert.All(TakeErrors(), error => Assert.StartsWith("Reading ", error)); // what is downloaded anew
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void Who_is_signed_in_to_an_account_stays_so_when_the_first_of_the_preferences_files_is_lost(bool isEmptied)
    {
        Start(level: 9);
        SignIn("Wren");
        SignIn("Tobias"); // only the preferences lead to this player
        string id = Player.UserData.UserMasterId;
        App.SetFocus(false);
        Stop();
        if (isEmptied) File.WriteAllBytes(Preferences.FileName, []);
        else File.Delete(Preferences.FileName);
        Start();
        Assert.Equal(id, Player.UserData.UserMasterId);
    }
}
