namespace Lumavale.Tests;

public class SaveDataTests : GameTest
{
    sealed class Progress : DataProfile
    {
        public int Level { get; set; }
    }

    readonly string file;

    public SaveDataTests()
    {
        EnvironmentSettings.BuildFile = DataFolder.File("environment.json");
        SetKeys("Ada", "Ben");
        Author(
            ("framework/save-data", """<DataManager DefaultDataProfiles="start"><Processors><EncryptionProcessor/><CompressionProcessor/></Processors></DataManager>"""),
            ("start", """<Progress Level="1"><keyedData><Item key="coins" type="Int" data="100"/></keyedData></Progress>"""));
        file = DataFolder.File("SaveData/default.data");
    }

    static void SetKeys(string first, string second) => File.WriteAllText(EnvironmentSettings.BuildFile, $$"""
        {"name": "Test", "variables": [{"key": "SaveDataPrimaryKey", "value": "{{first}}"}, {"key": "SaveDataSecondaryKey", "value": "{{second}}"}]}
        """);

    /// <summary>Ends the game and starts it again.</summary>
    static DataManager StartAgain()
    {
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
        Assert.Equal((0, "none"), (profile.ReadKeyedInt("name"), profile.ReadKeyedString("coins", "none")));
        Assert.DoesNotContain("coins", File.ReadAllText(file));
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
        FrameLoop.Stop();
        byte[] bytes = File.ReadAllBytes(file);
        if (damage == "changed") bytes[^3] ^= 1;
        File.WriteAllBytes(file, damage switch { "cut off" => bytes[..^9], "empty" => [], _ => bytes });
        if (damage == "other key") SetKeys("Ada", "Bea");

        Assert.Equal(1, StartAgain().GetProfile<Progress>().Level);
        Assert.True(File.Exists(file + ".damaged"));
        Assert.Contains("damaged save profile", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void A_save_that_was_broken_off_leaves_the_old_profile()
    {
        DataManager.Instance!.GetProfile<Progress>().Level = 7;
        FrameLoop.Stop();
        File.WriteAllText(file + ".new", "half of");
        Assert.Equal(7, StartAgain().GetProfile<Progress>().Level);
    }

    [Fact]
    public void Without_keys_nothing_is_written()
    {
        File.WriteAllText(EnvironmentSettings.BuildFile, """{"name": "Test", "variables": []}""");
        DataManager.Instance!.GetProfile<Progress>();
        Assert.False(DataManager.Instance.SaveProfile());
        Assert.Contains("The deployment must set \"SaveDataSecondaryKey\"", Assert.Single(TakeErrors()).Replace("Primary", "Secondary"));
        DataManager.Instance.CloseProfile(saveBeforeClose: false);
        Assert.False(File.Exists(file));
    }
}
