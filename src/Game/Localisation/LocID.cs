using System.Globalization;

namespace Lumavale.Localisation;

/// <summary>
/// The hash of a text's id; 0 for the empty text. Code and authored files write the id ("Continue"). The server's documents can write "#" and the hash.
/// </summary>
public sealed record LocID(int locId)
{
    public LocID() : this(0) { }

    public LocID(string id) : this(TextHash.Of(id)) { }

    public static implicit operator LocID(int hash) => new(hash);

    /// <summary>Takes a hash without a sign, as text files and documents write it.</summary>
    public static implicit operator LocID(uint hash) => new(unchecked((int)hash));

    public static implicit operator LocID(string id) => new(id);

    public static implicit operator int(LocID? id)
    {
        if (id != null) return id.locId;
        LocalisationOverrides.Debug.LogError("LocID is unassigned. Defaulting to Empty_Loc_String.");
        return 0;
    }

    /// <summary>Reads an id, or "#" and a hash.</summary>
    public static LocID Parse(string text)
    {
        if (text == "") return new LocID();
        if (text[0] == '#' && uint.TryParse(text.AsSpan(1), NumberStyles.None, null, out uint hash)) return hash;
        return new LocID(text);
    }
}
