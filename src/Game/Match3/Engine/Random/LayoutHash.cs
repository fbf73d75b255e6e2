namespace Lumavale.Match3;

/// <summary>
/// Hash codes that are the same in every process and on every machine. The hash codes of layouts and settings are made from them as <c>hash * 31 + next</c>, in
/// wrapping arithmetic.
/// </summary>
public static class LayoutHash
{
    public static int Of(string? text) => TextHash.Of(text);

    public static int Of(BoardPosition position) =>
        unchecked((int)((uint)position.X * 0x83B58237 + (uint)position.Y * 0x833E3E29 + 0xA9D919BF));

    public static int Of(CellPosition position) => unchecked(
        (int)((uint)position.X * 0x4C7F6DD1 + (uint)position.Y * 0x4822A3E9 + (uint)position.Layer * 0xAAC3C25D + 0xD21D0945));

    public static int Of(float value) =>
        value == 0 ? 0
        : float.IsNaN(value) ? 0x7F800000
        : BitConverter.SingleToInt32Bits(value);

    public static int Of(bool value) => value ? 1 : 0;

    /// <summary>The hash of a piece: its values in their order, then its parameters.</summary>
    internal static int Combine(ReadOnlySpan<int> values, string[] parameters)
    {
        unchecked
        {
            int hash = 17;
            foreach (int value in values) hash = hash * 31 + value;
            hash = hash * 31 + parameters.Length;
            foreach (string parameter in parameters) hash = hash * 31 + Of(parameter);
            return hash;
        }
    }
}
