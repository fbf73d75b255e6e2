/*
 * Drives DataManager against real files in the test's data folder: what a profile holds after a
 * restart, and what happens when its file is locked, damaged, hit by a kill in the middle of a
 * save, or left without keys. The constructor writes the two keys into the environment file before
 * it authors the manager and the default profile, as encryption takes them from there. A typical
 * test changes a profile, ends the game, touches the file or the keys, and starts again through
 * StartAgain.
 */
using System.Diagnostics;
using System.Text;
using Lumavale.Tests;

namespace Lumavale.Utilities;

public class SaveDataTests : GameTest
{
    readonly string file;

    public SaveDataTests()
    {
        EnvironmentSettings.BuildFile = DataFolder.File("environment.json");
        SetKeys("Ada", "Ben");
        Author(
            ("framework/save-data", """<DataManager DefaultDataProfiles="start"><Processors><EncryptionProcessor/><CompressionProcessor/></Processors></DataManager>"""),
            ("start", """<Progress Level="1"><KeyedData><Item Key="coins" Type="Int" Data="100"/></KeyedData></Progress>"""));
        file = DataFolder.File("SaveData/default.data");
    }

    static void SetKeys(string first, string second) => File.WriteAllText(EnvironmentSettings.BuildFile, $$"""
        {"name": "Test", "variables": [{"key": "SaveDataPrimaryKey", "value": "{{first}}"}, {"key": "SaveDataSecondaryKey", "value": "{{second}}"}]}
        """);

    /// <summary>Ends the game and starts it again.</summary>
    static DataManager StartAgain()
    {
        // Start first ends the game that still runs, and its manager then saves the open profiles;
        // so changes reach the file without a call of SaveProfile.
        FrameLoop.Start();
        return DataManager.Instance!;
    }

    [Fact]
    public void A_profile_begins_as_the_default_one_and_comes_back_as_it_was_left()
    {
        var profile = DataManager.Instance!.GetProfile<Progress>();
        Assert.Equal((1, 100), (profile.Level, profile.ReadKeyedInt("coins")));
        Assert.False(File.Exists(file));

        profile.Level = 7;
        profile.WriteKey("coins", 120);
        profile.WriteKey("share", .1f);
        profile.WriteKey("name", "Zoë \"Z\"");
        profile.WriteKey("music", true);
        profile = StartAgain().GetProfile<Progress>();
        Assert.Equal((7, 120, .1f, "Zoë \"Z\"", true), (
            profile.Level, profile.ReadKeyedInt("coins"), profile.ReadKeyedFloat("share"), profile.ReadKeyedString("name"), profile.ReadKeyedBool("music")));
        // A value read as another type gives the fallback: 0 for a number, or the one that is
        // passed.
        Assert.Equal((0, "none"), (profile.ReadKeyedInt("name"), profile.ReadKeyedString("coins", "none")));
        Assert.DoesNotContain("coins", File.ReadAllText(file));
    }

    /// <summary>Written by gzip and openssl: the key is the SHA-256 of the first pass phrase, the initialisation vector the MD5 of the second.</summary>
    [Fact]
    public void Files_keep_their_format()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        // These bytes belong to the keys Ada and Ben. If this test fails after a change to the
        // processors, saves that players already have can no longer be read.
        File.WriteAllBytes(file, Convert.FromBase64String(
            "Sx6eI751JI7jxB5MI/4VKSlXousLYR5CRDNxgI3335THUVI/m7Zqzp2d7iNQXcsrLsAiF6KDCZ4zYd3mE5GbbnLNuGloTNgMFK7mESo3PA4zAwZjZ35vWffyyCxQge+W"));
        var profile = DataManager.Instance!.GetProfile<Progress>();
        Assert.Equal((7, 120), (profile.Level, profile.ReadKeyedInt("coins")));
    }

    [Fact]
    public void A_file_that_cannot_be_opened_is_logged_and_never_overwritten()
    {
        var profile = DataManager.Instance!.GetProfile<Progress>();
        profile.Level = 7;
        Assert.True(profile.SaveProfile());
        var manager = StartAgain();
        // The lock is held only while the profile is loaded. The later SaveProfile could therefore
        // write the file, and must refuse because the profile in memory isn't the one on disk.
        using (File.Open(file, FileMode.Open, FileAccess.Read, FileShare.None)) profile = manager.GetProfile<Progress>();
        Assert.False(profile.SaveProfile());
        Assert.True(manager.CloseProfile(saveBeforeClose: false));
        Assert.Equal(2, TakeErrors().Count());
        Assert.Equal(7, manager.GetProfile<Progress>().Level);
    }

    [Fact]
    public void Files_may_begin_with_a_byte_order_mark_and_no_extension_leads_out_of_the_folder()
    {
        File.WriteAllText(EnvironmentSettings.BuildFile, File.ReadAllText(EnvironmentSettings.BuildFile), Encoding.UTF8);
        Assert.Equal("Ada", EnvironmentSettings.Require("SaveDataPrimaryKey"));
        var manager = DataManager.Instance!;
        // Without processors the file is plain text, so its first bytes can be checked.
        manager.Processors.Clear();
        manager.GetProfile<Progress>().WriteKey("share", 1 / 3f);
        manager.CloseProfile();
        Assert.Equal(Encoding.UTF8.Preamble, File.ReadAllBytes(file).AsSpan(0, 3));
        // Numbers are written with seven digits: 1 / 3f is .33333334, and .3333333 comes back.
        Assert.Equal(.3333333f, manager.GetProfile<Progress>().ReadKeyedFloat("share"));

        // Appended to the profile's name, this path leaves the SaveData folder and ends at the
        // environment file, which must not be deleted.
        manager.DataStorageExtension = "x/../../environment.json";
        Assert.False(manager.DeleteProfileData());
        // Otherwise the end of the game would save the open profile under this extension.
        manager.SaveActiveOnDestroy = false;
    }

    [Theory]
    [InlineData("changed")]
    [InlineData("cut off")]
    [InlineData("empty")]
    [InlineData("other key")]
    public void A_damaged_file_is_set_aside_and_the_player_begins_anew(string damage)
    {
        DataManager.Instance!.GetProfile<Progress>().Level = 7;
        Assert.True(DataManager.Instance.SaveProfile());
        // The game must end before the file is damaged, or its last save would overwrite the
        // damage.
        FrameLoop.Stop();
        byte[] bytes = File.ReadAllBytes(file);
        if (damage == "changed") bytes[^3] ^= 1;
        File.WriteAllBytes(file, damage switch { "cut off" => bytes[..^9], "empty" => [], _ => bytes });
        if (damage == "other key") SetKeys("Ada", "Bea");

        Assert.Equal(1, StartAgain().GetProfile<Progress>().Level);
        Assert.True(File.Exists(file + ".damaged"));
        Assert.Contains("damaged save profile", Assert.Single(TakeErrors()));
    }

    /// <summary>A real process ends at the moment at which a file changes.</summary>
    [Fact]
    public void A_game_that_is_killed_while_it_saves_leaves_a_whole_profile()
    {
        Assets.Close(); // without content nothing is encrypted, as in the game that is killed
        int saved = 0;
        for (int round = 0; round < 5; round++)
        {
            using var game = Process.Start(new ProcessStartInfo("dotnet", [GetType().Assembly.Location, DataFolder.Path]) { RedirectStandardOutput = true })!;
            for (int wanted = saved + 3; saved < wanted;)
                if (int.TryParse(game.StandardOutput.ReadLine() ?? throw new EndOfStreamException(), out int level)) saved = level;
            string before = Sizes();
            // Turns without a pause so that the kill falls as close as possible to the change, in
            // the middle of a save.
            while (Sizes() == before && !game.HasExited) { }
            game.Kill();
            game.WaitForExit();

            var profile = SavingGame.Load(DataFolder.Path);
            // The level may be higher than the last one reported, as the kill can fall between the
            // save and the output.
            Assert.InRange(profile.Level, saved, int.MaxValue);
            // Level and text are saved together, so a file mixed from two saves would show here.
            Assert.Equal(SavingGame.TextOf(profile.Level), profile.ReadKeyedString("text"));
            saved = profile.Level;
            DataManager.Instance!.CloseProfile(saveBeforeClose: false);
        }

        // A file can vanish between the listing and the look at it, hence the check of Exists.
        string Sizes() => string.Join(' ', Directory.GetFiles(Path.GetDirectoryName(file)!).Select(name => new FileInfo(name)).Select(info => info.Exists ? info.Length : 0));
    }

    [Fact]
    public void Without_keys_nothing_is_written_and_what_is_there_stays()
    {
        DataManager.Instance!.GetProfile<Progress>("old").Level = 7;
        FrameLoop.Stop();
        File.WriteAllText(EnvironmentSettings.BuildFile, """{"name": "Test", "variables": []}""");
        StartAgain();
        // The old file can't be opened without keys: the player gets the default level, and saving
        // is refused so that the file isn't replaced.
        Assert.Equal((1, false), (DataManager.Instance.GetProfile<Progress>("old").Level, DataManager.Instance.SaveProfile("old")));
        Assert.Contains("The deployment", TakeErrors()[0]);
        DataManager.Instance.CloseProfile("old", saveBeforeClose: false);
        DataManager.Instance.GetProfile<Progress>();
        Assert.False(DataManager.Instance.SaveProfile());
        Assert.Matches("The deployment must set \"SaveData(Primary|Secondary)Key\"", Assert.Single(TakeErrors()));
        DataManager.Instance.CloseProfile(saveBeforeClose: false);
        Assert.False(File.Exists(file));
    }
}
