namespace Lumavale.Localisation;

/// <summary>A text to show: its id, the values for its placeholders, and the colours of its marked words.</summary>
public record struct LocStruct(LocID? locId, LocSubstring[]? locSubstrings = null, Color[]? highlightedTextColours = null)
{
    public static implicit operator LocStruct(int hash) => new(hash);

    public static implicit operator LocStruct(uint hash) => new(hash);

    public static implicit operator LocStruct(string id) => new(id);

    public static implicit operator LocStruct(LocID id) => new(id);
}
