namespace Lumavale.UI;

/// <summary>Several labels that always show the same text.</summary>
public sealed class UILocLabelTextMeshGroup : Component
{
    public UILocLabelTextMesh[] labels = [];

    /// <summary>The text that is shown. Setting it bypasses the string tables.</summary>
    [NotAuthored]
    public string Text
    {
        get => labels.Length == 0 ? "" : labels[0].TextMesh.Text;
        set
        {
            foreach (var label in labels) label.TextMesh.Text = value;
        }
    }

    public void Set(LocStruct text) => Set(text.locId, text.locSubstrings, text.highlightedTextColours);

    public void Set(LocID? locId, LocSubstring[]? substrings = null, Color[]? highlightedTextColours = null)
    {
        foreach (var label in labels) label.Set(locId, substrings, highlightedTextColours);
    }

    public void SetSubstituteStrings(LocSubstring substring)
    {
        foreach (var label in labels) label.SetSubstituteStrings(substring);
    }
}
