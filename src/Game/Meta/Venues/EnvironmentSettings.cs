namespace Lumavale.Meta.QV;

/// <summary>The venues in the order of their weddings, as their folders tell it.</summary>
public sealed class EnvironmentSettings
{
    public EnvironmentSettings()
    {
        var venues = VenueFolder.All.Select(folder => (folder.Id, folder.Scene?.Wedding)).ToArray();
        var taken = venues.Select(venue => venue.Wedding).ToHashSet();
        foreach (var same in venues.Where(venue => venue.Wedding > 0).GroupBy(venue => venue.Wedding))
            foreach (var (id, wedding) in same.Skip(1)) Assets.Report(Assets.Locate(new VenueFolder(id).Template, $"Wedding: {wedding} is that of {same.First().Id}, too"));
        foreach (var venue in venues.Where(venue => venue.Wedding > 0)) CheckStory(new VenueFolder(venue.Id));
        // One that can't be read takes the number that is missing, so that all others keep theirs.
        Environments = [.. from venue in venues
                           let wedding = venue.Wedding ?? Enumerable.InfiniteSequence(1, 1).First(number => taken.Add(number))
                           where wedding > 0
                           orderby wedding
                           select new Environment { EnvironmentID = venue.Id }];
        if (Environments.Count == 0) throw new InvalidOperationException("No environment settings are configured!");
    }

    static void CheckStory(VenueFolder venue)
    {
        string[] told = [.. Assets.Keys<NarrativeTask>(venue.Stories).Select(key => Path.GetFileName(key))], always = ["meeting", "final"];
        foreach (string missing in always.Except(told)) Assets.Report(new ContentException(venue.Stories, $"There is no \"{missing}\""));
        foreach (string lost in told.Except([.. always, .. venue.Scene!.DecorationItems.Select(item => item.Name)]))
            Assets.Report(Assets.Locate($"{venue.Stories}/{lost}", $"The venue has no task \"{lost}\", so nobody says it"));
    }

    public List<Environment> Environments { get; set; }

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
