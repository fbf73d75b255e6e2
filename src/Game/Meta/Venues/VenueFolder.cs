namespace Lumavale.Meta;

/// <summary>What lies where in the folder of a venue.</summary>
public readonly record struct VenueFolder(string Id)
{
    const string Root = "venues/", TemplateName = "venue", StoriesName = "story";

    /// <summary>Every folder with a template or with stories: one that has lost its template keeps its place among the weddings.</summary>
    public static IEnumerable<VenueFolder> All =>
        (from key in Assets.Keys<EngineObject>("venues")
         let parts = key[Root.Length..].Split('/')
         where parts is [_, TemplateName] or [_, StoriesName, _]
         select new VenueFolder(parts[0])).Distinct();

    public string Template => $"{Root}{Id}/{TemplateName}";

    /// <summary>Of the template. None when that can't be read.</summary>
    public EnvironmentScene? Scene => Assets.TryLoad<SceneObject>(Template)?.Get<EnvironmentScene>();

    /// <summary>The template isn't there, or not all of it could be read.</summary>
    public bool HasSlip
    {
        get
        {
            string template = Template;
            return Assets.Slips.Any(slip => slip.Where.Contains(template, StringComparison.Ordinal));
        }
    }

    /// <summary>Also their label at the content server.</summary>
    public string Pictures => $"{Root}{Id}/pictures";

    public string PictureKey(string name) => $"{Pictures}/{name}";

    /// <summary>The key of the picture (or of those that are shown in turn) that an object of the template has by its name, or by the one that was probably meant.</summary>
    /// <param name="place">Names in the template, see <see cref="Assets.Locate(string, string)"/>.</param>
    public string FindPicture(string name, string place)
    {
        string key = PictureKey(name);
        if (Assets.Has<Picture>(key) || Assets.Has<Picture>(key + "-1")) return key;
        string? meant = Spelling.FindMeant(key, Assets.Keys<Picture>(Pictures).Select(picture => picture.EndsWith("-1", StringComparison.Ordinal) ? picture[..^2] : picture));
        var slip = Assets.Locate(Template, $"{place}: {key}: There is no such Picture{Spelling.Suggest(meant)}");
        if (meant == null) throw slip;
        Assets.Report(slip);
        return meant;
    }

    public Picture Cover(string state) => Assets.Load<Picture>($"{Root}{Id}/cover-{state}");

    public LocID Text(string name) => new($"{Id}.{name}");

    public string Stories => $"{Root}{Id}/{StoriesName}";

    public NarrativeTask? Story(string name) => Assets.TryLoad<NarrativeTask>($"{Stories}/{name}");

    /// <summary>What is heard here and in the levels of its wedding; for every other state, and where there is none, the game has its own.</summary>
    public MusicPart[] Music => [.. Assets.LoadAll<MusicPart>($"{Root}{Id}/music")];
}
