using System.Text.Json;
using Lumavale.Outside;
using Lumavale.Outside.PlayFab;
using Lumavale.Tests;

namespace Lumavale.LevelFlow;

public class PlayerRecordTests : PlayerGameTest
{
    public PlayerRecordTests() => Start();

    [Fact]
    public void Lives_come_back_one_after_another_also_while_the_game_is_closed()
    {
        var lives = Player.CoreData.QVLives;
        lives.ExtraLives = 1;
        for (int i = 0; i < 6; i++) lives.ConsumeLife();
        Assert.Throws<InvalidOperationException>(lives.ConsumeLife);
        Assert.True(lives.TryRechargeLife());
        StepUntil(Player.SaveCoreDataAsync("Test"));
        Stop();
        OutsideWorld.UtcNow += TimeSpan.FromMinutes(35);
        Start();
        Assert.Equal((3, 10), Left());

        // An unreadable time is dropped, and one that lies too far ahead is brought forward.
        Player.CoreData.QVLives.RechargeTimeStamps.Insert(0, long.MaxValue);
        OutsideWorld.UtcNow -= TimeSpan.FromDays(1);
        Assert.Equal((3, 15), Left());

        static (int, double) Left() => (Player.CoreData.QVLives.LifeCount, Math.Round(Player.CoreData.QVLives.TimeBeforeRecharge.TotalMinutes));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_record_with_the_rules_on_the_device_comes_back_whole(bool isKeptByBackend)
    {
        var api = Open();
        api.PlayerData.Lives.ConsumeLife();
        StepUntil(api.LevelComplete(new() { AddedSCAmount = 2000, AddedMetaCurrencyAmount = 2 }));
        StepUntil(api.GrantUnlockBoosters("Hammer", 2, 3));
        StepUntil(api.PurchaseBooster("Hammer", 3));
        Assert.Throws<InvalidOperationException>(() => StepUntil(api.ContinueLevel(0)));

        api = Open();
        StepUntil(api.GrantUnlockBoosters("Hammer", 2, 3));
        var player = api.PlayerData;
        Assert.Equal((2, 500u, 2u, 6, 4), (player.CurrentMatch3Level, player.SCCount, player.MetaCurrencyCount, api.GetBoosterCount("Hammer"), player.Lives.LifeCount));

        OfflineMatch3API Open()
        {
            var opened = isKeptByBackend ? new PlayFabMatch3API(PlayFabClient.Current) : new OfflineMatch3API();
            StepUntil(opened.LoadMatch3Data());
            return opened;
        }
    }

    [Fact]
    public void An_unreadable_record_on_the_device_is_kept()
    {
        Preferences.Set("", "{ broken"); // the record's key is empty
        var api = new OfflineMatch3API();
        Assert.ThrowsAny<JsonException>(() => api.PlayerData);
        StepUntil(api.SaveMatch3Data());
        Assert.Equal(("{ broken", 1), (Preferences.GetString("UnreadableMatch3Data"), new OfflineMatch3API().PlayerData.CurrentMatch3Level));
    }
}
