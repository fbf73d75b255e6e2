namespace Lumavale.Meta;

/// <summary>Knows the names of the files in a venue's folder.</summary>
public readonly record struct VenueFolder(string Id)
{
    const string Root = "venues/", TemplateName = "/venue";

    public static IEnumerable<VenueFolder> All =>
        from key in Assets.Keys<SceneObject>("venues")
        where key.EndsWith(TemplateName, StringComparison.Ordinal)
        select new VenueFolder(key[Root.Length..^TemplateName.Length]);

    public string Template => Root + Id + TemplateName;

    /// <summary>The folder of the pictures, which is also their label at the content server.</summary>
    public string Pictures => $"{Root}{Id}/pictures";

    public string PictureKey(string name) => $"{Pictures}/{name}";

    public Picture Cover(string state) => Assets.Load<Picture>($"{Root}{Id}/cover-{state}");

    public LocID Text(string name) => new($"{Id}.{name}");

    public NarrativeTask? Story(string name) => Assets.TryLoad<NarrativeTask>($"{Root}{Id}/story/{name}");

    /// <summary>The music of the venue and of its wedding's levels. Wherever it has none, the game's own music is played.</summary>
    public MusicPart[] Music => [.. Assets.LoadAll<MusicPart>($"{Root}{Id}/music")];
}
