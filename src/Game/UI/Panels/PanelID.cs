namespace Lumavale.UI;

/// <summary>
/// Names a panel. Missing, empty and blank ids are all the same to <c>==</c>: no panel. Sets and maps tell every text apart.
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

    /// <summary>In alphabetical order; ids without a text come last.</summary>
    public int CompareTo(PanelID other) =>
        panelId == null || other.panelId == null ? (panelId == null).CompareTo(other.panelId == null) : string.Compare(panelId, other.panelId, StringComparison.InvariantCulture);

    public override string ToString() => Plain(panelId) ?? "<None>";

    static string? Plain(string? id) => string.IsNullOrWhiteSpace(id) ? null : id;
}
