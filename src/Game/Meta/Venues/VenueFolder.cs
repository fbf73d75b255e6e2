namespace Lumavale.Meta;

/// <summary>What lies where in the folder of a venue.</summary>
public readonly record struct VenueFolder(string Id)
{
    const string Root = "venues/", TemplateName = "/venue";

    public static IEnumerable<VenueFolder> All =>
        from key in Assets.Keys<SceneObject>("venues")
        where key.EndsWith(TemplateName, StringComparison.Ordinal)
        select new VenueFolder(key[Root.Length..^TemplateName.Length]);

    public string Template => Root + Id + TemplateName;

    /// <summary>Also their label at the content server.</summary>
    public string Pictures => $"{Root}{Id}/pictures";

    public string PictureKey(string name) => $"{Pictures}/{name}";

    public Picture Cover(string state) => Assets.Load<Picture>($"{Root}{Id}/cover-{state}");

    public LocID Text(string name) => new($"{Id}.{name}");

    public NarrativeTask? Story(string name) => Assets.TryLoad<NarrativeTask>($"{Root}{Id}/story/{name}");

    /// <summary>What is heard here and in the levels of its wedding; for every other state, and where there is none, the game has its own.</summary>
    public MusicPart[] Music => [.. Assets.LoadAll<MusicPart>($"{Root}{Id}/music")];
}
