using System.Numerics;
using Lumavale.Engine;
using SkiaSharp;

namespace Lumavale.Tests;

public sealed class PictureShrinkingTests : DrawingTest
{
    [Fact]
    public void A_picture_that_is_not_drawn_for_long_gives_up_its_pixels_and_comes_back_sharp()
    {
        string folder = Directory.CreateDirectory(Path.Combine(DataFolder.Path, "pictures")).FullName;
        var info = new PictureInfo { Key = "shown", File = "all.png", Size = new Vector2(1200), Pivot = new Vector2(.5f) };
        PictureIndex.Write(Path.Combine(folder, PictureIndex.FileName), [(info, "stamp"), (info with { Key = "hidden" }, "stamp")]);
        Paint(SKColors.Red);
        Assets.Mount(folder);
        Show(Assets.Load<Picture>("shown"), -7);
        var hidden = Show(Assets.Load<Picture>("hidden"), 7);
        Assert.Equal("red red", Look((-4, 0), (4, 0)));

        hidden.Enabled = false;
        Step(2000, Time.LongestDelta);
        Assert.Equal("red white", Look((-4, 0), (4, 0)));
        Picture.ShrinkUnused();

        // What has changed in the file shows who has read it again.
        Paint(SKColors.Blue);
        hidden.Enabled = true;
        Assert.Equal("red blue", Look((-4, 0), (4, 0)));

        void Paint(SKColor color)
        {
            using var pixels = new SKBitmap(400, 400);
            pixels.Erase(color);
            File.WriteAllBytes(Path.Combine(folder, info.File), pixels.Encode(SKEncodedImageFormat.Png, 100).ToArray());
        }
    }
}
