using System.Security.Cryptography;
using System.Text;

namespace Lumavale.Playtests;

/// <summary>What a run has done and met, counted by name, and a fingerprint of it all in its order: two runs with the same one were the same.</summary>
sealed class Logbook
{
    readonly SortedDictionary<string, SortedDictionary<string, int>> chapters = new(StringComparer.Ordinal);
    byte[] fingerprint = [];

    public string Fingerprint => Convert.ToHexString(fingerprint, 0, 6);

    public void Note(string chapter, string name)
    {
        if (!chapters.TryGetValue(chapter, out var counts)) chapters[chapter] = counts = new(StringComparer.Ordinal);
        counts[name] = counts.GetValueOrDefault(name) + 1;
        Witness(name);
    }

    /// <summary>Only for the fingerprint.</summary>
    public void Witness(string fact) => fingerprint = SHA256.HashData([.. fingerprint, .. Encoding.UTF8.GetBytes(fact)]);

    public override string ToString() =>
        string.Join('\n', chapters.Select(chapter => $"{chapter.Key}: {string.Join(", ", chapter.Value.Select(line => $"{line.Value} x {line.Key}"))}"));
}
