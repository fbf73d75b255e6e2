namespace Lumavale.UI;

/// <summary>
/// The id of a panel. Null, an empty text and a blank one all mean no panel, and are equal for <c>==</c>. Sets and dictionaries tell them apart.
/// </summary>
public readonly struct PanelID(string? _id) : IEquatable<PanelID>, IComparable<PanelID>
{
    public readonly string? panelId = _id;

    public static readonly PanelID None;

    public static implicit operator PanelID(string? id) => new(id);

    public static PanelID Parse(string text) => new(text);

    public static bool operator ==(PanelID a, PanelID b) => Plain(a.panelId) == Plain(b.panelId);

    public static bool operator !=(PanelID a, PanelID b) => !(a == b);

    public bool Equals(PanelID other) => panelId == other.panelId;

    public override bool Equals(object? obj) => obj is PanelID other && this == other;

    public override int GetHashCode() => panelId?.GetHashCode() ?? 0;

    /// <summary>Alphabetical order, with null at the end.</summary>
    public int CompareTo(PanelID other) =>
        panelId == null || other.panelId == null
            ? (panelId == null).CompareTo(other.panelId == null)
            : string.Compare(panelId, other.panelId, StringComparison.InvariantCulture);

    public override string ToString() => Plain(panelId) ?? "<None>";

    static string? Plain(string? id) => string.IsNullOrWhiteSpace(id) ? null : id;
}
