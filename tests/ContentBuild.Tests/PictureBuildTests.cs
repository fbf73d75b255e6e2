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
    public void OnlyWhatChangedIsMadeAgain()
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
    public void TheIndexTellsHowADrawingIsUsed()
    {
        Write("button.svg", Square("red", """data-body="0 0 40 40" data-border="12" data-pivot="0 40" data-scale="1.5" """));
        Write("scene.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100" data-layers="scene-near">
              <g id="scene-far"><rect width="100" height="100"/></g><g id="scene-near"><rect x="20" y="60" width="50" height="30"/></g>
            </svg>
            """);
        Assert.Empty(PictureBuild.Run(Content, Output).Faults);

        var button = Index()["button"];
        Assert.Equal(new Vector2(40, 40), button.BodySize);
        Assert.Equal(new Edges(10, 10, 10, 30), button.Margin);
        Assert.Equal(new Edges(22, 22, 22, 42), button.Border);
        Assert.Equal(new Vector2(10, 50), button.Pivot);

        // A layer is cut to what is seen, and still fits the whole at the same position.
        var near = Index()["scene-near"];
        Assert.Equal(new Vector2(50, 30), near.Size);
        Assert.Equal(new Vector2(30, -10), near.Pivot);
        Assert.Equal(new Vector2(100, 100), near.BodySize);
    }

    [Theory]
    [InlineData("<svg><g></svg>")]
    [InlineData("<html/>")]
    [InlineData("""<svg xmlns="http://www.w3.org/2000/svg"/>""")]
    [InlineData("""<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9" data-boarder="3"/>""")]
    public void AnUnreadableDrawingIsNamedAndTheOthersAreMade(string drawing)
    {
        Write("good.svg", Square("red"));
        Write("bad.svg", drawing);
        string fault = Assert.Single(PictureBuild.Run(Content, Output).Faults);
        Assert.Contains("bad.svg", fault);
        Assert.Equal(["good"], Index().Keys);
    }

    [Fact]
    public void TwoFilesForOnePictureAreNamed()
    {
        Write("a.svg", Square("red"));
        PictureBuild.Run(Content, Output);
        File.Copy(Path.Combine(Output, "a.webp"), Path.Combine(Content, "A.webp"));
        string fault = Assert.Single(PictureBuild.Run(Content, Output).Faults);
        Assert.Contains("a.svg", fault);
        Assert.Contains("A.webp", fault);
    }
}
