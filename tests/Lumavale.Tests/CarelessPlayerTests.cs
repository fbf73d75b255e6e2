using Lumavale.Engine;
using Lumavale.Framework;
using Lumavale.Playtests;

namespace Lumavale.Tests;

public class CarelessPlayerTests : GameTest
{
    [Fact]
    public void A_careless_player_on_a_bad_line_finds_nothing_and_the_same_seed_gives_the_same_run() => Assert.Equal(Run("first"), Run("second"));

    string Run(string name)
    {
        const int Seed = 2;
        FrameLoop.Stop();
        DataFolder.Path = Directory.CreateDirectory(Path.Combine(DataFolder.Path, name)).FullName;
        Chance.Repeat(Seed);
        ContentFolders.Open();
        FrameLoop.Start();
        GameStart.Open();
        var player = new CarelessPlayer(actions: 400, Seed);
        using var test = player.Begin();
        for (; !test.IsOver; test.AfterFrame()) Step();
        TakeErrors(); // the playtest has judged them
        Assert.True(test.Findings.Count == 0, string.Join('\n', test.Findings));
        return player.Fingerprint;
    }
}
