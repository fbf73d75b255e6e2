namespace Lumavale.Match3.View;

/// <summary>The entries that one folder of content adds to the view library. So each kind brings its look and its icon itself.</summary>
public sealed class ViewLibraryPage : Asset
{
    public ArchetypePair[] ArchetypePairs { get; set; } = [];

    public ArchetypeIcon[] Icons { get; set; } = [];

    public TileColourIcon[] ColourIcons { get; set; } = [];
}
