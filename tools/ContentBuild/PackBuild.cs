using System.IO.Compression;
using System.Security.Cryptography;
using Lumavale.Engine;

namespace Lumavale.ContentBuild;

/// <summary>
/// Makes packs for the content server. The pictures of a folder with a file "served.txt" don't come with the game: they become a pack, whose label is the
/// folder's key.
/// </summary>
static class PackBuild
{
    /// <summary>
    /// A fixed time for all files in a pack. So the same pictures always make the same pack, and players who have it don't download it again.
    /// </summary>
    static readonly DateTimeOffset always = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);

    public static bool IsServed(string folder) => File.Exists(Path.Combine(folder, "served.txt"));

    /// <param name="folder">The folder with the images and their index, to which the packs and their list are added.</param>
    public static void Run(string folder)
    {
        var packs = new List<ContentPack>();
        foreach (var pictures in PictureIndex.Read(Path.Combine(folder, PictureIndex.FileName)).GroupBy(p => p.Picture.Key[..p.Picture.Key.LastIndexOf('/')]))
        {
            PictureIndex.Write(Path.Combine(folder, pictures.Key, PictureIndex.FileName), pictures);
            var files = pictures.Select(p => (p.Picture.File, p.Picture.File)).Append((PictureIndex.FileName, $"{pictures.Key}/{PictureIndex.FileName}"));
            byte[] zip = Zip(folder, files);
            packs.Add(new ContentPack(pictures.Key, pictures.Key + ".zip", zip.Length, Convert.ToHexString(SHA256.HashData(zip))));
            PictureBuild.Save(folder, packs[^1].File, zip);
        }
        PictureBuild.Save(folder, ContentPack.ListFile, ContentPack.WriteList(packs));
    }

    static byte[] Zip(string folder, IEnumerable<(string Name, string File)> files)
    {
        using var stream = new MemoryStream();
        using (var archive = new ZipArchive(stream, ZipArchiveMode.Create))
        {
            foreach (var (name, file) in files)
            {
                var entry = archive.CreateEntry(name, CompressionLevel.NoCompression);
                entry.LastWriteTime = always;
                using var body = entry.Open();
                body.Write(File.ReadAllBytes(Path.Combine(folder, file)));
            }
        }
        return stream.ToArray();
    }
}
