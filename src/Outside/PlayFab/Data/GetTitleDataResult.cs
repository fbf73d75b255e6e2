/*
 * Holds title data as text by key; JSON values still need parsing.
 */
namespace Lumavale.Outside.PlayFab;

public sealed record GetTitleDataResult
{
    public Dictionary<string, string> Data { get; set; } = [];
}
