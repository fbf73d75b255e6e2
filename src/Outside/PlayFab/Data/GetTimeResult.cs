/*
 * Wraps a time; left unset, it reads as DateTime.MinValue, not null.
 */
namespace Lumavale.Outside.PlayFab;

public sealed record GetTimeResult
{
    public DateTime Time { get; set; }
}
