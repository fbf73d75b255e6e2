using Lumavale.Engine;
using Lumavale.Framework;
using Lumavale.Match3;
using Lumavale.Match3.View;
using SkiaSharp;

namespace Lumavale.Tests;

/// <summary>Without a graphics card only what has changed is drawn again; nobody must be able to tell.</summary>
public class RedrawTests : GameTest
{
    [Fact]
    public void A_level_that_is_played_leaves_no_traces_of_earlier_frames()
    {
        ContentFolders.Open();
        Display.OpenMemory(270, 480);
        GameStart.Open();
        var place = new SceneObject("Test level");
        Scenes.Keep(place);
        place.Add<Match3TestLevel>().TestLevel = Assets.Load<Match3Level>("levels/main/003");
        EventManager.Listen<GameStartupCompleteEvent>(() => Service.Get<AutoplayService>().StartAutoplay());
        StepUntil(Wait.Until(() => Service.TryGet<Match3Service>()?.BoardUI != null).AsTask());
        for (int look = 0; look < 80; look++)
        {
            Step(1 + look % 4 * 9);
            byte[] mended = Pixels();
            var background = Camera.Main!.Background;
            Camera.Main.Background = new Color(1, 0, 1); // changes the whole picture
            Pixels();
            Camera.Main.Background = background;
            int wrong = mended.Zip(Pixels()).Count(pair => Math.Abs(pair.First - pair.Second) > 24);
            Assert.True(wrong < 12, $"{wrong} values differ in frame {Time.Frame}");
        }
        Service.Get<AutoplayService>().StopAutoplay();
    }

    static byte[] Pixels()
    {
        string file = DataFolder.File("frame.png");
        Display.Save(file);
        using var picture = SKBitmap.Decode(file);
        return picture.Bytes;
    }
}
