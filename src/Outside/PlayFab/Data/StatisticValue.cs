/*
 * Holds one statistic. Version is unsigned here but signed in PlayerProfile.Statistic, so copying
 * between them needs a cast.
 */
namespace Lumavale.Outside.PlayFab;

public sealed record StatisticValue
{
    public string StatisticName { get; set; } = "";
    public int Value { get; set; }
    public uint Version { get; set; }
}
