/*
 * Writes one image and an index with two entries for it into the data folder, mounts that folder,
 * and checks that loaded pictures take their measures from the index and lay themselves around a
 * box as their borders demand.
 */
using System.Numerics;
using Lumavale.Engine;
using SkiaSharp;

namespace Lumavale.Tests;

public sealed class PictureFilesTests : GameTest
{
    [Fact]
    public void A_picture_comes_with_what_the_index_says()
    {
        string folder = Path.Combine(DataFolder.Path, "pictures");
        Directory.CreateDirectory(folder);
        // The image has 30 by 40 pixels while the index says 60.5 by 80, so a size taken from the
        // pixels would fail the test.
        using (var image = new SKBitmap(30, 40)) File.WriteAllBytes(Path.Combine(folder, "button.png"), image.Encode(SKEncodedImageFormat.Png, 100).ToArray());
        var info = new PictureInfo
        {
            Key = "ui/button",
            File = "button.png",
            Size = new Vector2(60.5f, 80),
            Pivot = new Vector2(.5f, .25f),
            Overhang = new Margins(10, 20, 10.5f, 20),
            Border = new Margins(20, 30, 20, 30),
        };
        PictureIndex.Write(Path.Combine(folder, PictureIndex.FileName), [(info, "stamp"), (info with { Key = "ui/plain", Border = default }, "stamp")]);
        Assets.Mount(folder);

        var picture = Assets.Load<Picture>("ui/button");
        Assert.Equal((info.Size, info.Pivot, info.Border, info.Overhang), (picture.Size, picture.Pivot, picture.Border, picture.Overhang));

        // The box is twice as wide and twice as high as the body of both pictures.
        var body = new Box(0, 0, 80, 80);
        // With a border the overhang keeps its own size: 10 + 80 + 10.5 = 100.5 wide and 20 + 80 +
        // 20 = 120 high.
        Assert.Equal(new Box(-10, -20, 100.5f, 120), picture.Around(body, keepsBorders: true));
        // Without one the overhang grows with the body, here by 80 / (60.5 - 20.5) = 2, which
        // gives 20 + 80 + 21 = 121.
        Assert.Equal(new Box(-20, -40, 121, 160), Assets.Load<Picture>("ui/plain").Around(body, keepsBorders: true));
    }
}
