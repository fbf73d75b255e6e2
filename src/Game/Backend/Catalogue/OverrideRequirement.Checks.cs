using Lumavale.Meta;
using static Lumavale.Backend.RequirementOperator;

namespace Lumavale.Backend;

// What each prefix of a condition asks about the player.
public sealed partial record OverrideRequirement
{
    /// <summary>The checks by prefix.</summary>
    static readonly Dictionary<string, Func<OverrideRequirement, bool>> checks = new()
    {
        ["AB_"] = it => it.CheckRemoteValue(),
        ["B_"] = it => it.Compare(Items.Any(item => it.Matches(item.ItemId))),
        ["BA"] = it => it.Compare(Items.Any(item => item.ItemClass == "bundle")),
        ["BT_"] = it => it.Compare(SecondsSince(Items.FirstOrDefault(item => it.MatchesOrIsOwn(item.ItemId))?.CreationDate)),
        ["BVT_"] = it => it.Compare(SecondsSince(Filter.FindFirstView(it.MatchesOrIsOwn))),
        ["BH_"] = it => it.CheckBundleHidden(),
        ["SV"] = it => it.Compare(SecondsSince(Filter.FindFirstView(id => id == CatalogFilterService.StoreViewedId))),
        ["DEV"] = it => it.Compare(ServerService.User.IsDevUser || BuildMetadata.IsDebugBuild),
        ["Time"] = it => it.CheckDateTime(),
        ["Spent"] = it => it.Compare(ServerService.User.CoreData.TotalRMSpend),
        ["Match3"] = it => it.Compare(ServerService.User.CoreData.Match3Level),
        ["Test_"] = it => it.Compare(Number(it.Lhs, "Unable to parse int " + it.Lhs)),
        ["TestBool_"] = it => it.Compare(bool.TryParse(it.Lhs, out bool value) ? value : throw new FormatException("Unable to parse int " + it.Lhs)),
    };

    static IReadOnlyList<IInventoryItem> Items => ServerService.User.Inventory?.Items ?? throw new InvalidOperationException("Inventory is null");

    static CatalogFilterService Filter => Service.Get<CatalogFilterService>();

    bool IsExact => Op is ExactEqualTo or NotExactEqualTo;

    bool IsEquality => IsExact || Op is EqualTo or NotEqualTo;

    public bool CheckRequirement() => RequirementID != "" && checks[RequirementID](this);

    bool Matches(string id) => IsExact ? id == Lhs : id.StartsWith(Lhs, StringComparison.Ordinal);

    bool MatchesOrIsOwn(string id) => string.IsNullOrWhiteSpace(Lhs) ? id == ItemID : Matches(id);

    static int SecondsSince(DateTime? then) => then == null ? -1 : (int)(ServerService.Server.ServerTimeUTCNow - then.Value).TotalSeconds;

    bool CheckRemoteValue()
    {
        if (!IsEquality) throw new FormatException("Remote config requirement must use == or != operator");
        return Accepts(string.CompareOrdinal(IRemoteConfigService.Find(Lhs)?.ToString() ?? "", Rhs));
    }

    bool CheckBundleHidden()
    {
        // The overrides come first, because they can hide an item.
        foreach (var item in ServerService.CatalogItems)
            if (item.ItemId.StartsWith(Lhs, StringComparison.Ordinal)) Filter.ApplyItemOverrides(item);
        return Compare(ServerService.GetCatalogItem(Lhs, includeAbVariants: !IsExact, ignoreHidden: true) == null);
    }

    bool CheckDateTime()
    {
        if (TimeUtils.ParseUtc(Rhs) is { } time) return Accepts(ServerService.Server.ServerTimeUTCNow.CompareTo(time));
        EngineLog.Error("Failed to parse custom data time");
        return false;
    }

    bool Compare(int value)
    {
        int compared = LhsModulo is { } modulo ? value % modulo : value;
        return Accepts(compared.CompareTo(Number(Rhs, "Unable to parse requirement number " + Rhs)));
    }

    bool Compare(bool value)
    {
        if (!IsEquality) throw new FormatException("Remote config requirement must use ==, !=, === or !== operators");
        return Accepts(value.CompareTo(Rhs.Equals("true", StringComparison.OrdinalIgnoreCase)));
    }

    /// <param name="order">Below, equal to or above 0, as the player's value is less than, equal to or greater than the one in the condition.</param>
    bool Accepts(int order) => Op switch
    {
        EqualTo or ExactEqualTo => order == 0,
        NotEqualTo or NotExactEqualTo => order != 0,
        GreaterThan => order > 0,
        LessThan => order < 0,
        GreaterThanOrEqualTo => order >= 0,
        _ => order <= 0,
    };
}
