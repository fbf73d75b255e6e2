namespace Lumavale.Meta;

/// <summary>Parts of a venue that are always there. The picture of a part is named after this object and the part: "back-sky" is "sky" in "back".</summary>
public sealed class Scenery : Component
{
    /// <summary>The parts from back to front.</summary>
    [Items]
    public List<VenuePart> Parts { get; set; } = [];

    internal void Draw(VenueFolder folder)
    {
        foreach (var part in Parts) Guard.Run(() => part.Draw(Object, folder), $"{part.Name} of {Object.Name}");
    }
}
