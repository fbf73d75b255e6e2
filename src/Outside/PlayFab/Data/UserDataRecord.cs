/*
 * Wraps one text value; its key stands only in the dictionary around it.
 */
namespace Lumavale.Outside.PlayFab;

public sealed record UserDataRecord
{
    public string Value { get; set; } = "";
}
