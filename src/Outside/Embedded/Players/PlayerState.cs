using Lumavale.Outside.PlayFab;

namespace Lumavale.Outside.Embedded;

/// <summary>A player during one request, with the rules for changes. A change that breaks a rule throws a <see cref="Refusal"/>.</summary>
public sealed class PlayerState
{
    public const string DeveloperStatistic = "isDev", AvatarStatistic = "AvatarCombinedData";

    const int LongestDisplayName = 50;

    readonly Transaction backend;
    readonly (int Value, uint Version)? scoreBefore;

    internal PlayerState(Transaction backend, Player stored)
    {
        this.backend = backend;
        Stored = stored;
        Inventory = new Inventory(stored, backend.Title, backend.Now);
        scoreBefore = Score;
    }

    public Player Stored { get; }

    public Inventory Inventory { get; }

    public CoreRecord Core => new(Record(CoreRecord.Key, CoreRecord.Defaults));

    public SecondaryRecord Secondary => new(Record(SecondaryRecord.Key, SecondaryRecord.Defaults));

    /// <summary>Doesn't use <see cref="Core"/>, which would put the whole record into the answer and so replace what the game has not saved yet.</summary>
    public float LevelsPerDay => new CoreRecord(Stored.Objects.GetValueOrDefault(CoreRecord.Key) as JsonObject ?? []).LevelsPerDay;

    public bool IsDeveloper => Statistic(DeveloperStatistic) >= 1 || backend.Title.IsInDevelopment;

    /// <summary>The saved records that were read during the request. A function's answer holds them whole.</summary>
    internal SortedSet<string> UsedRecords { get; } = new(StringComparer.Ordinal);

    (int Value, uint Version)? Score => Stored.Statistics.TryGetValue(EndlessBoard.Statistic, out var score) ? (score.Value, score.Version) : null;

    public int Statistic(string name) => Stored.Statistics.GetValueOrDefault(name)?.Value ?? 0;

    /// <param name="version">Null keeps the present version.</param>
    public void SetStatistic(string name, int value, int? version = null) => Stored.Statistics[name] =
        new StatisticValue { StatisticName = name, Value = value, Version = (uint?)version ?? Stored.Statistics.GetValueOrDefault(name)?.Version ?? 0 };

    public void Rename(string name) => Stored.DisplayName = name.Length <= LongestDisplayName && !name.Any(char.IsControl)
        ? name
        : throw new Refusal($"A name is one line of at most {LongestDisplayName} characters");

    /// <summary>Marks this step as paid in this round; true if it wasn't paid before.</summary>
    public bool FirstTime(string what, string round = "", int step = 0)
    {
        if (Stored.Paid.TryGetValue(what, out var paid) && paid.Round == round && paid.Step >= step) return false;
        Stored.Paid[what] = new Player.PaidUpTo(round, step);
        return true;
    }

    internal void Save()
    {
        backend.Players.Save(Stored);
        if (Score is { } score && score != scoreBefore) EndlessBoard.Enter(backend.Database, (int)score.Version, Stored.Id, score.Value);
    }

    JsonObject Record(string key, string defaults)
    {
        if (UsedRecords.Add(key)) Stored.Objects[key] = SavedRecords.Complete(key, Stored.Objects.GetValueOrDefault(key), defaults);
        return Stored.Objects[key]!.AsObject();
    }
}
