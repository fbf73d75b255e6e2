/*
 * Holds a player's data by key, each value wrapped in a UserDataRecord.
 */
namespace Lumavale.Outside.PlayFab;

public sealed record GetUserDataResult
{
    public Dictionary<string, UserDataRecord> Data { get; set; } = [];
}
