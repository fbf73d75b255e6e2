using System.Numerics;
using Lumavale.Engine;

namespace Lumavale.ContentBuild.Tests;

public sealed class PictureBuildTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("pictures").FullName;

    string Content => Path.Combine(folder, "content");
    string Output => Path.Combine(folder, "output");

    public PictureBuildTests() => Directory.CreateDirectory(Content);

    public void Dispose() => Directory.Delete(folder, recursive: true);

    void Write(string name, string text)
    {
        string file = Path.Combine(Content, name);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    static string Square(string colour, string attributes = "") =>
        $"""<svg xmlns="http://www.w3.org/2000/svg" viewBox="-10 -10 60 80" {attributes}><rect width="40" height="40" fill="{colour}"/></svg>""";

    Dictionary<string, PictureInfo> Index() => PictureIndex.Read(Path.Combine(Output, PictureIndex.FileName)).ToDictionary(p => p.Picture.Key, p => p.Picture);

    [Fact]
    public void Only_what_changed_is_made_again()
    {
        Write("a/red.svg", Square("red"));
        Write("a/blue.svg", Square("blue"));
        Assert.Equal(2, PictureBuild.Run(Content, Output).Made);
        Assert.Equal(0, PictureBuild.Run(Content, Output).Made);

        Write("a/red.svg", Square("green"));
        File.Delete(Path.Combine(Content, "a/blue.svg"));
        Write("a/new.svg", Square("blue"));
        Assert.Equal(2, PictureBuild.Run(Content, Output).Made);
        Assert.Equal(["a/new", "a/red"], Index().Keys.Order());
        Assert.False(File.Exists(Path.Combine(Output, "a/blue.webp")));

        File.Delete(Path.Combine(Output, "a/red.webp"));
        Assert.Equal(1, PictureBuild.Run(Content, Output).Made);
    }

    [Fact]
    public void Equal_shapes_under_one_blur_keep_their_own_colours()
    {
        Write("two.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 80 40"><filter id="soft"><feGaussianBlur stdDeviation="1"/></filter>
              <g filter="url(#soft)"><rect width="40" height="40" fill="red"/></g>
              <g filter="url(#soft)" transform="translate(40)"><rect width="40" height="40" fill="blue"/></g></svg>
            """);
        PictureBuild.Run(Content, Output);
        using var image = SkiaSharp.SKBitmap.Decode(Path.Combine(Output, "two.webp"));
        Assert.Equal(("#ffff0000", "#ff0000ff"), (image.GetPixel(20, 20).ToString(), image.GetPixel(60, 20).ToString()));
    }

    [Fact]
    public void A_drawing_shows_parts_of_another_and_changes_with_it()
    {
        void WriteScene(string colour) => Write("a/scene.svg", $"""
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 40"><defs><linearGradient id="scene--g"><stop stop-color="{colour}"/></linearGradient></defs>
              <g id="scene-near"><rect width="40" height="40" fill="url(#scene--g)"/></g><g id="scene-far"><rect width="40" height="40"/></g></svg>
            """);
        string Shown()
        {
            PictureBuild.Run(Content, Output);
            using var image = SkiaSharp.SKBitmap.Decode(Path.Combine(Output, "icon.webp"));
            return image.GetPixel(20, 20).ToString();
        }
        Write("icon.svg", """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 40"><use href="a/scene.svg#scene-near"/></svg>""");
        WriteScene("red");
        Assert.Equal("#ffff0000", Shown());
        WriteScene("blue");
        Assert.Equal("#ff0000ff", Shown());
    }

    [Fact]
    public void The_index_tells_how_a_drawing_is_used()
    {
        Write("button.svg", Square("red", """data-body="0 0 40 40" data-border="12" data-pivot="20 70" """));
        Write("piece.svg", Square("red", """data-cell="60" data-scale="2" """));
        Write("scene.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100" data-layers="scene-near">
              <g id="scene-far"><rect width="100" height="100"/></g><g id="scene-near"><rect x="20" y="60" width="50" height="30"/></g>
            </svg>
            """);
        Assert.Empty(PictureBuild.Run(Content, Output).Faults);

        Assert.Equal(new PictureInfo
        {
            Key = "button",
            File = "button.webp",
            Size = new Vector2(60, 80),
            Overhang = new Margins(10, 10, 10, 30),
            Border = new Margins(22, 22, 22, 42), // 12 of the body, and the overhang
            Pivot = new Vector2(.5f, 0),
        }, Index()["button"]);

        // A cell of the board is 120 pixels of the design, however finely it is drawn.
        Assert.Equal(new Vector2(120, 160), Index()["piece"].Size);

        // A layer is cut to what is seen, and still fits the whole at the same position.
        Assert.Equal(new PictureInfo
        {
            Key = "scene-near",
            File = "scene-near.webp",
            Size = new Vector2(50, 30),
            Overhang = new Margins(-20, -60, -30, -10),
            Pivot = new Vector2(.6f, 1 + 10 / 30f),
        }, Index()["scene-near"]);
    }

    [Theory]
    [InlineData("<g>", "")]
    [InlineData("""<pahth d="M2 3"/>""", "There is no element \"pahth\"")]
    [InlineData("""<g fil="red"/>""", "g has no \"fil\"")]
    [InlineData("""<g fill="rde"/>""", "fill: \"rde\"")]
    [InlineData("""<g style="opacity: 1; fill: rde"/>""", "fill: \"rde\"")]
    [InlineData("""<path d="M2 3 L4 5 6"/>""", "d: \"M2 3 L4 5 6\"")]
    [InlineData("""<path d="2 3 L4 5"/>""", "d: \"2 3 L4 5\"")]
    [InlineData("""<g transform="trnslate(3)"/>""", "transform: \"trnslate(3)\"")]
    [InlineData("""<g clip-path="#glow"/>""", "clip-path: \"#glow\"")]
    [InlineData("""<g fill="url(#glow)"/>""", "fill: There is no \"glow\"")]
    [InlineData("""<use href="good.svg#tree"/>""", "href: There is no \"good.svg#tree\"")]
    [InlineData("""<g id="two"/><g id="two"/>""", "id: There is another \"two\"")]
    [InlineData("", "data-boarder: It means nothing", "data-boarder='3'")]
    [InlineData("", "data-border: \"x\" is no number", "data-border='x'")]
    public void A_slip_in_a_drawing_is_told_with_its_line_and_the_last_picture_stays(string drawing, string told, string attributes = "")
    {
        Write("bad.svg", Square("red"));
        PictureBuild.Run(Content, Output);
        Write("good.svg", Square("red"));
        Write("bad.svg", $"""
            <!-- A square -->
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9" {attributes}>{drawing}</svg>
            """);
        string fault = Assert.Single(PictureBuild.Run(Content, Output).Faults);
        Assert.StartsWith($"{Path.Combine(Content, "bad.svg")}(2): {told}", fault);
        Assert.Equal(["bad", "good"], Index().Keys);
    }

    [Fact]
    public void Two_files_for_one_picture_are_named()
    {
        Write("a.svg", Square("red"));
        PictureBuild.Run(Content, Output);
        File.Copy(Path.Combine(Output, "a.webp"), Path.Combine(Content, "A.webp"));
        string fault = Assert.Single(PictureBuild.Run(Content, Output).Faults);
        Assert.Contains("a.svg", fault);
        Assert.Contains("A.webp", fault);
    }
}
