using System.Text.Json;

namespace Lumavale.Engine;

/// <summary>
/// An entry in a content server's list: a zip file of a content folder, and the label by which it is asked for. <see cref="Size"/> is in bytes.
/// </summary>
public sealed record ContentPack(string Label, string File, long Size, string Sha256)
{
    /// <summary>The content build writes the packs and their list into this folder of its output.</summary>
    public const string Folder = "served";
    public const string ListFile = "packs.json";

    public static ContentPack[] ReadList(byte[] json) => JsonSerializer.Deserialize<ContentPack[]>(json, JsonSerializerOptions.Web) ?? [];

    public static byte[] WriteList(IEnumerable<ContentPack> packs) => JsonSerializer.SerializeToUtf8Bytes(packs, JsonSerializerOptions.Web);
}
