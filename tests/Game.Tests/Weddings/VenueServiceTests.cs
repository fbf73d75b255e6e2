/*
 * Tests how venues are fetched, shown, released and photographed while the server fails in set
 * ways. OutsideWorld.Fail makes the next calls of a given name go wrong, so it comes before the
 * start or the load that it is meant to hit. The pictures of Cove have to be fetched, which makes
 * it the venue for the cases with faults. Frames pass only through Step and its kin, sixty to a
 * second.
 */
using System.Numerics;
using Lumavale.Meta;
using Lumavale.Outside;

namespace Lumavale.Weddings;

public class VenueServiceTests : WeddingTest
{
    [Fact]
    public void The_next_venue_is_fetched_in_the_background_until_it_has_come_and_is_kept_for_a_start_without_the_server()
    {
        OutsideWorld.Fail(Fault.LostAfter, "Content.Pack", times: 2);
        Start();
        Step(9 * 60); // the third attempt comes after 10 seconds
        Assert.False(RemoteCatalog.IsHere(CovePictures));
        Step(2 * 60);
        Assert.True(RemoteCatalog.IsHere(CovePictures));
        Assert.Equal(2, TakeErrors().Count(error => error.Contains("Failed to preload environment! " + Cove)));

        Stop();
        OpenContent();
        // The server stays away for good now, so the venue can only come from what the first run
        // stored.
        OutsideWorld.Fail(Fault.Outage, "Content.", times: 1000);
        Start(prepare: player =>
        {
            player.Core.WeddingId = 1;
            player.Core.WeddingName = Cove;
            player.Core.CompletedTasks = [1];
        });
        Assert.Equal((true, false), (Stands("jetty", "planks"), Stands("sail", "cloth")));
        Assert.All(TakeErrors(), error => Assert.Contains("Failed to preload environment!", error));
    }

    [Fact]
    public void What_is_needed_before_the_start_is_tried_twice_for_each_popup()
    {
        int attempts = 0;
        // Changed on the loaded template, so it has to happen before OpenGame builds the service
        // from it.
        Assets.Load<SceneObject>("venues/shared/venues").Get<EnvironmentService>()!.preDownloadEnvironments = [CovePictures];
        OutsideWorld.Called += call => attempts += call == "Content.Pack" ? 1 : 0;
        // Three failures use up both attempts before the first popup and the first one after it;
        // the fourth call succeeds.
        OutsideWorld.Fail(Fault.Outage, "Content.Pack", times: 3);
        Services.QVAnalyticsService.AgreeInAdvance();
        OpenGame();
        var popup = StepUntilOpen(UIPanelIds.Error);
        Assert.Equal((2, false), (attempts, GameFrameworkBootstrapper.FrameworkInitialised));

        popup.UI_ClosePopup_Confirm();
        StepUntilStarted();
        Assert.Equal((4, true, 1), (attempts, RemoteCatalog.IsHere(CovePictures), Service.Get<RemoteAssetService>().PercentComplete));
        Assert.Equal(4, TakeErrors().Length); // one for each of the three failures, and one with the popup
    }

    /// <summary>
    /// A unit is used once the size rounds to one of it: 513 / 1024 is just above a half and gives
    /// kb, while 512 / 1024 is exactly a half and stays in bytes. Gb is the largest unit, so
    /// 1,099,511,627,776 bytes are 1,024 of them.
    /// </summary>
    [Theory]
    [InlineData(512, "512.0 bytes")]
    [InlineData(513, "0.5 kb")]
    [InlineData(1_500_000, "1.4 mb")]
    [InlineData(1_099_511_627_776, "1,024.0 gb")]
    public void Sizes_are_told_in_the_largest_unit_that_rounds_to_one(long bytes, string expected) => Assert.Equal(expected, RemoteAssetService.BytesToString(bytes));

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_load_that_fails_or_is_thrown_away_lets_go_of_those_who_wait_for_it(bool isThrownAway)
    {
        OutsideWorld.Fail(isThrownAway ? Fault.Late : Fault.Outage, "Content.Pack", times: isThrownAway ? 1 : 2);
        Start();
        Step(10);
        var showing = Venues.ShowEnvironmentAsync(Cove, false, true, loadSynchronous: true);
        var waiting = Venues.WaitEnvironmentLoaded();
        Assert.False(waiting.IsCompleted);
        MainThreadLock.RefreshLocks(); // or the venues would be cleared only after the load
        if (isThrownAway) Venues.ClearAllEnvironments();

        StepUntil(waiting);
        // Only the failure reaches the caller as an exception; in both cases no trace of the venue
        // may remain.
        Assert.Equal((!isThrownAway, false, false, null), (showing.IsFaulted, Venues.EnvironmentLoading, Venues.EnvironmentIsLoaded(Cove), Venues.CurrentEnvironmentId));
        TakeErrors();
    }

    [Fact]
    public void A_picture_that_comes_after_its_release_is_not_shown()
    {
        OutsideWorld.Fail(Fault.Late, "Content.Pack");
        Start();
        var loader = new SceneObject("Couple").Add<EnvironmentAssetLoader>();
        loader.image = loader.Object.Add<Sprite>();
        loader.asset = CovePictures + "/portrait";
        var loading = loader.LoadAsset();
        // The release overtakes the load: LoadAsset then returns false and leaves the image empty.
        loader.ReleaseAsset();
        Assert.False(StepUntil(loading));
        Assert.Null(loader.image.Picture);
        Assert.True(StepUntil(loader.LoadAsset()) && loader.image.Picture.Exists());
    }

    [Fact]
    public void The_camera_stops_at_the_edge_of_the_venue_and_finds_its_way_back()
    {
        Start(level: 2);
        Step(60);
        var camera = Venues.MainCamera;
        var before = camera.View;
        // The target lies far outside the venue, so the view has to stop with its right side near
        // 10.
        StepUntil(Venues.FocusCamera(new Vector2(100, 0), 4));
        Assert.InRange(camera.View.Right, 10, 10.5f);
        Venues.ResetCameraPosition(immediate: false);
        Step(90);
        Assert.Equal((before, false), (camera.View, Venues.CameraCustomFocus));
    }

    [Fact]
    public void A_snapshot_shows_the_venue_and_nothing_that_stands_before_it()
    {
        Display.OpenMemory(72, 128);
        Start(level: 2);
        StepUntilIdle();
        // Black, large and far in front: if the snapshot took it in, the average at the end would
        // be too dark.
        var inFront = new SceneObject("In front").Add<Sprite>();
        inFront.Picture = Assets.Load<Picture>("icons/star");
        inFront.Size = new Vector2(200);
        inFront.Tint = new Color(0, 0, 0);
        inFront.Order = 1000;
        var snapshot = StepUntil(Venues.RenderEnvironment(Garden));
        Assert.False(Venues.EnvironmentIsLoaded(Garden)); // taking the snapshot unloads all venues
        Assert.Same(snapshot, StepUntil(Venues.RenderEnvironment(Garden)));
        // A quarter of the 72 by 128 display.
        Assert.Equal(new Vector2(18, 32), snapshot.Size);

        inFront.Picture = snapshot;
        inFront.Tint = Color.White;
        // The same sprite now carries the snapshot, on a layer that is the only one the camera
        // draws.
        inFront.Object.Layer = "Snapshot";
        Venues.MainCamera.Layers = ["Snapshot"];
        Step();
        string file = Path.Combine(DataFolder.Path, "screen.png");
        Display.Save(file);
        using var screen = SkiaSharp.SKBitmap.Decode(file);
        Assert.InRange(screen.Pixels.Average(pixel => pixel.Green), 80, 250);
    }

    [Theory]
    [InlineData(Garden, 0, 2, 1)] // three stars were won, two spent
    [InlineData(Garden, 9, 2, 9)]
    [InlineData("gone", 0, 0, 3)] // its tasks begin anew, and their stars come back
    public void The_start_repairs_the_record(string venue, int stars, int expectedTasks, int expectedStars)
    {
        Start(level: 4, prepare: player =>
        {
            player.Core.WeddingName = venue;
            player.Core.CompletedTasks = [1, 2];
            player.Inventory.SetBalance("ST", stars);
        });
        Step(120);
        // The second start must leave the repaired record alone and not give the stars again.
        Restart();
        Assert.Equal((Garden, expectedTasks, expectedStars), (Player.CoreData.WeddingName, Player.TasksCompleteCount, Player.Currency.Stars));
    }
}
