using Lumavale.Async;
using Lumavale.Events;
using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Meta;
using Lumavale.Tests;

namespace Lumavale.Backend;

/// <summary>What the server sends to change a game that is out.</summary>
public class ServerDocumentTests : PlayerGameTest
{
    /// <summary>Patches, turn counts, replacement levels and reports go by name.</summary>
    [Fact]
    public void Each_name_that_a_document_can_use_means_one_thing()
    {
        List<string> shared = [];
        Dictionary<string, object?> known = [];
        RunOnly<BaseRealtimeEvent>();
        OpenGame();
        DeltaConfigService.GetDataFunc += _ =>
        {
            foreach (var (name, thing) in DeltaConfigPatch.StoredReferences)
                if (!known.TryAdd(name, thing) && !ReferenceEquals(known[name], thing)) shared.Add($"{name}: {known[name]} and {thing}");
            return null;
        };
        StepUntilStarted();

        var levels = Service.Get<GameSpecificMatch3LevelService>().CurrentLevelTrack.LevelCacheList
            .Concat(Service.Get<IEndlessModeService>().EndlessModeLevelTrack.LevelCacheList).Select(level => level.LevelAssetName);
        shared.AddRange(known.Keys.Concat(levels).CountBy(name => name).Where(count => count.Value > 1).Select(count => count.Key));
        Assert.Empty(shared.Distinct());
        Assert.All(["DailyRush", "TileArchetype_Box", "TileViewArchetype_Box", "AfterLoading", nameof(EndlessModeService)], name => Assert.Contains(name, known.Keys));
    }
}
