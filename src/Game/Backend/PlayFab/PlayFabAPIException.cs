using Lumavale.Outside.Embedded;
using Lumavale.Outside.PlayFab;

namespace Lumavale.Backend;

/// <summary>The backend has refused a call, or its answer never came.</summary>
public sealed class PlayFabAPIException(string message, string? stackText, PlayFabErrorCode errorCode) : Exception(message), IExplainedError
{
    public PlayFabAPIException(string message, PlayFabErrorCode errorCode) : this(message, null, errorCode) { }

    public PlayFabErrorCode ErrorCode { get; set; } = errorCode;

    /// <summary>True when only a new login helps.</summary>
    public bool IsSessionOver { get; init; }

    public override string? StackTrace => stackText.IsNullOrEmpty() ? base.StackTrace : stackText;

    public LocID? Explanation => ErrorCode switch
    {
        PlayFabErrorCode.StorageDamaged => new LocID("Storage_Damaged"),
        PlayFabErrorCode.StorageTooNew => new LocID("Storage_TooNew"),
        PlayFabErrorCode.StorageFull => new LocID("Storage_Full"),
        PlayFabErrorCode.StorageUnwritable => new LocID("Storage_Unwritable"),
        _ => null,
    };

    public Remedy? Remedy => ErrorCode == PlayFabErrorCode.StorageDamaged && EmbeddedBackend.Current is { } backend
        ? new Remedy("Storage_StartAfresh", () =>
        {
            backend.SetDatabaseAside();
            GameStart.Restart();
        })
        : null;
}
