using Lumavale.Outside.Embedded;

namespace Lumavale.Backend;

/// <summary>What prizes, gifts and offers are authored with: an item of the catalogue, a group of timed items, or the code of a currency.</summary>
public static class CatalogueNames
{
    /// <summary>Refuses what the backend doesn't have, and takes nothing for a prize of the endless mode, which only code names. A real server is known only after the login, so any name may be one of its own.</summary>
    public static string Parse(string text) =>
        EmbeddedBackend.Current is not { Title: var title } || title.IsCurrency(text) || title.Catalogue.Exists(item => item.ItemId == text || item.Consumable?.UsagePeriodGroup == text)
            ? text
            : throw title.WhyLeftOut(text) ?? (Exception)new UnknownNameException($"The catalogue has no \"{text}\"", text, title.Catalogue.Select(item => item.ItemId).Where(id => !id.StartsWith(ItemIds.EndlessModeBundlePrefix, StringComparison.Ordinal)));
}
