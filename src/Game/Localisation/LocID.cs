namespace Lumavale.Localisation;

/// <summary>Names a text by the hash of its name; 0 is the empty text.</summary>
public sealed class LocID(int locId = 0)
{
    public int locId = locId;

    public LocID(string id) : this(LayoutHash.Of(id)) { }

    public static implicit operator LocID(int hash) => new(hash);

    /// <summary>A hash as texts and documents write it: without a sign.</summary>
    public static implicit operator LocID(uint hash) => new(unchecked((int)hash));

    public static implicit operator LocID(string id) => new(id);
}
