using Lumavale.Backend;
using Lumavale.Meta;

namespace Lumavale.Services;

/// <summary>How many rewarded videos a day each store segment is offered. A segment that isn't listed is offered none.</summary>
public sealed class QVAdSettings : Asset
{
    /// <summary>Limits for all placements together.</summary>
    public List<StoreSegmentationData> storeSegmentationAdSettings = [];

    public ExtraTurnSettingsData ExtraTurnsSettings = new();
    public ExtraLifeSettingsData ExtraLifeSettings = new();

    public int GetTotalDailyAdWatches(StoreSegmentNames segment) => Allowance(storeSegmentationAdSettings, segment);

    /// <summary>True for new players in a band of levels, unless they paid for a continue before it. Both offers go by the extra turns' band.</summary>
    public bool UseAlternativeSettings(StoreSegmentNames segment)
    {
        if (segment != StoreSegmentNames.NewPlayers) return false;
        int from = ExtraTurnsSettings.AlternativeRequiredMatch3Level;
        int to = ExtraTurnsSettings.AlternativeMaxMatch3Level;
        int level = ServerService.User.CurrentMatch3Level;
        long firstContinue = ServerService.User.SecondaryCoreData.FirstContinueLevel;
        if (level < from || level > to) return false;
        return firstContinue <= 0 || firstContinue >= from;
    }

    int Allowance(List<StoreSegmentationData> table, StoreSegmentNames segment) =>
        table.Find(line => line.Segments.Contains(segment)) is not { } data ? 0
        : UseAlternativeSettings(segment) ? data.AlternativeDailyAdWatches
        : data.DailyAdWatches;

    public sealed class StoreSegmentationData
    {
        public List<StoreSegmentNames> Segments = [];
        public int DailyAdWatches;
        public int AlternativeDailyAdWatches;
    }

    public class ExtraLifeSettingsData
    {
        public List<StoreSegmentationData> storeSegmentationAdSettings = [];

        /// <summary>Applies to new players only.</summary>
        public int RequiredMatch3Level = 100;

        /// <summary>Replaces <see cref="RequiredMatch3Level"/> where <see cref="UseAlternativeSettings"/> is true.</summary>
        public int AlternativeRequiredMatch3Level = 100;
        public int AlternativeMaxMatch3Level = 149;

        /// <summary>Number of lives or moves that one video gives.</summary>
        public int TotalExtra = 1;

        public int GetDailyAdWatches(StoreSegmentNames segment) => Service.Get<AdService>().Settings.Allowance(storeSegmentationAdSettings, segment);
    }

    public sealed class ExtraTurnSettingsData : ExtraLifeSettingsData;
}
