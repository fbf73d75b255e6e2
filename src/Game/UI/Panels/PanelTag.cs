namespace Lumavale.UI;

/// <summary>The name of a group of panels that are shown and hidden together. Null, an empty text and a blank one are equal, and mean no group.</summary>
public readonly struct PanelTag(string? tag)
{
    public readonly string? panelTag = tag;

    public static readonly PanelTag None;

    public static implicit operator PanelTag(string? tag) => new(tag);

    public static PanelTag Parse(string text) => new(text);

    public static bool operator ==(PanelTag a, PanelTag b) => Plain(a.panelTag) == Plain(b.panelTag);

    public static bool operator !=(PanelTag a, PanelTag b) => !(a == b);

    public override bool Equals(object? obj) => obj is PanelTag other && this == other;

    public override int GetHashCode() => Plain(panelTag)?.GetHashCode() ?? 0;

    public override string ToString() => Plain(panelTag) ?? "<None>";

    static string? Plain(string? tag) => string.IsNullOrWhiteSpace(tag) ? null : tag;
}
