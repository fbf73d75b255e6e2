namespace Lumavale.Meta;

/// <summary>Parts of a venue that are always there. Their pictures are named after its object: "back-sky".</summary>
public sealed class Scenery : Component
{
    /// <summary>From back to front.</summary>
    [Items]
    public List<VenuePart> Parts { get; set; } = [];

    internal void Draw(VenueFolder folder)
    {
        foreach (var part in Parts) Guard.Run(() => part.Draw(Object, folder), $"{part.Name} of {Object.Name}");
    }
}
