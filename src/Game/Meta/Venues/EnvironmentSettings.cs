namespace Lumavale.Meta.QV;

/// <summary>The venues in the order of their weddings, as their folders tell it.</summary>
public sealed class EnvironmentSettings
{
    public EnvironmentSettings()
    {
        var venues = VenueFolder.All.Select(folder => (folder.Id, folder.Scene?.Wedding)).ToArray();
        var free = new Queue<int>(Enumerable.Range(1, venues.Length).Except(venues.Select(venue => venue.Wedding ?? 0)));
        int? last = venues.Max(venue => venue.Wedding);
        foreach (var same in venues.Where(venue => venue.Wedding > 0).GroupBy(venue => venue.Wedding))
            foreach (var (id, wedding) in same.Skip(1)) Assets.Report(Assets.Locate(new VenueFolder(id).Template, $"Wedding: {wedding} is that of {same.First().Id}, too"));
        foreach (var venue in venues.Where(venue => venue.Wedding > 0)) CheckStory(new VenueFolder(venue.Id));
        Environments = [.. from venue in venues
                           let wedding = NumberOf(venue.Id, venue.Wedding)
                           where wedding > 0
                           orderby wedding
                           select new Environment { EnvironmentID = venue.Id }];
        if (Environments.Count == 0) throw new InvalidOperationException("No environment settings are configured!");

        // One that has lost its number, or can't be read, takes the one that is missing, so that all others keep theirs.
        int NumberOf(string id, int? wedding)
        {
            var folder = new VenueFolder(id);
            if (wedding == 0 && !folder.HasSlip && !(free.TryPeek(out int gap) && gap < last)) return 0;
            if (wedding is { } own && own >= 1 && own <= venues.Length) return own;
            int number = free.Dequeue();
            IsCertain = false;
            if (wedding != null) Assets.Report(Assets.Locate(folder.Template, $"Wedding: No number may be left out; it is {number} for now"));
            else if (!Assets.Has<SceneObject>(folder.Template)) Assets.Report(new ContentException(folder.Template, "There is no such file"));
            return number;
        }
    }

    static void CheckStory(VenueFolder venue)
    {
        string[] told = [.. Assets.Keys<NarrativeTask>(venue.Stories).Select(key => Path.GetFileName(key))], always = ["meeting", "final"];
        foreach (string missing in always.Except(told)) Assets.Report(new ContentException(venue.Stories, $"There is no \"{missing}\""));
        foreach (string lost in told.Except([.. always, .. venue.Scene!.DecorationItems.Select(item => item.Name)]))
            Assets.Report(Assets.Locate($"{venue.Stories}/{lost}", $"The venue has no task \"{lost}\", so nobody says it"));
    }

    public List<Environment> Environments { get; set; }

    /// <summary>Every venue has told its place itself.</summary>
    public bool IsCertain { get; private set; } = true;

    /// <summary>The last one for any index outside the list.</summary>
    public Environment GetEnvironment(int environmentIndex) => GetEnvironmentUnclamped(environmentIndex) ?? Environments[^1];

    public Environment? GetEnvironmentUnclamped(int environmentIndex) => Environments.ElementAtOrDefault(environmentIndex);

    public Environment GetEnvironmentFromStringID(string environmentID) =>
        Environments.Find(environment => environment.EnvironmentID == environmentID)
        ?? throw new ArgumentException("Couldn't find environment settings for environment with ID " + environmentID);

    public sealed class Environment
    {
        public string EnvironmentID { get; set; } = "";
    }
}
