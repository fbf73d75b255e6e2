using System.Security.Cryptography;
using System.Text;

namespace Lumavale.Playtests;

/// <summary>Counts what a run has done and met, by name. Its fingerprint covers all that in its order: two runs with the same fingerprint were the same.</summary>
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

    /// <summary>Adds a fact to the fingerprint only.</summary>
    public void Witness(string fact) => fingerprint = SHA256.HashData([.. fingerprint, .. Encoding.UTF8.GetBytes(fact)]);

    public override string ToString() =>
        string.Join('\n', chapters.Select(chapter => $"{chapter.Key}: {string.Join(", ", chapter.Value.Select(line => $"{line.Value} x {line.Key}"))}"));
}
