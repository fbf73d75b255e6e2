using System.IO.Compression;
using System.Numerics;
using System.Security.Cryptography;

namespace Lumavale.Weddings;

/// <summary>The game with a small venue of two tasks as its second wedding, whose pictures the content server holds.</summary>
public abstract class WeddingTest : WeddingScreensTest
{
    /// <summary>The cove has the same number as the rose garden, and comes after it by its name.</summary>
    protected const string Garden = "rose-garden", Cove = "small-cove", CovePictures = $"venues/{Cove}/pictures";

    readonly string folder;

    protected WeddingTest()
    {
        Author(
            ($"venues/{Cove}/venue", """
                <Use Template="venues/shared/base">
                  <EnvironmentScene Wedding="1" Coins="750" Boosters="Arrow"/>
                  <Object Name="jetty"><DecorationItem Task="1"><Part Name="planks"/></DecorationItem></Object>
                  <Object Name="sail"><DecorationItem Task="2" Stars="3" Needs="1"><Part Name="cloth"/></DecorationItem></Object>
                </Use>
                """),
            ($"venues/{Cove}/story/meeting", """<NarrativeTask><Line Who="people/tilda" Says="Yes"/><Line Who="people/tilda" Says="Ok"/></NarrativeTask>"""),
            ($"venues/{Cove}/texts.txt", $"{Cove}.name\n  en Cove\n{Cove}.jetty\n  en Jetty\n{Cove}.sail\n  en Sail\n"));
        folder = Assets.Folders[0];
        OpenContent(); // for the game's picture that is copied below
        WritePictures(folder, $"venues/{Cove}", "cover-bare", "cover-finished");
        Serve("jetty-planks", "jetty-icon", "sail-cloth", "sail-icon", "portrait");
        OpenContent();
    }

    /// <summary>As a new process finds it: nothing that was fetched is mounted.</summary>
    protected void OpenContent()
    {
        OpenContentOfGame();
        Assets.Mount(folder);
    }

    protected static bool Stands(string task, string part) =>
        Tasks.GetCurrentWeddingDecorationItems().Single(item => item.Name == task).Object.Find(part)!.IsActive;

    void Serve(params string[] names)
    {
        string served = Path.Combine(folder, ContentPack.Folder);
        string pack = Path.Combine(DataFolder.Path, "pack");
        string zip = Path.Combine(served, "cove.zip");
        Directory.CreateDirectory(served);
        WritePictures(Directory.CreateDirectory(pack).FullName, CovePictures, names);
        ZipFile.CreateFromDirectory(pack, zip);
        byte[] bytes = File.ReadAllBytes(zip);
        File.WriteAllBytes(Path.Combine(served, ContentPack.ListFile), ContentPack.WriteList([new(CovePictures, "cove.zip", bytes.Length, Convert.ToHexString(SHA256.HashData(bytes)))]));
    }

    static void WritePictures(string into, string below, params string[] names)
    {
        File.Copy(Assets.Folders.Select(root => Path.Combine(root, "icons/star.webp")).First(File.Exists), Path.Combine(into, "any.webp"));
        PictureIndex.Write(Path.Combine(into, PictureIndex.FileName), names.Select(name => (new PictureInfo { Key = $"{below}/{name}", File = "any.webp", Size = new Vector2(200) }, "")));
    }
}
