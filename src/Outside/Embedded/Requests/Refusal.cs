using System.Net;
using Lumavale.Outside.PlayFab;
using Microsoft.Data.Sqlite;

namespace Lumavale.Outside.Embedded;

/// <summary>
/// Ends a request with an error and undoes its changes. The game repeats a call after some messages, such as "Received no data in response": use their words
/// only where a repetition can help.
/// </summary>
public sealed class Refusal(PlayFabErrorCode code, string message, HttpStatusCode status = HttpStatusCode.BadRequest) : Exception(message)
{
    const int SqliteReadOnly = 8, SqliteFailedAccess = 10, SqliteCorrupt = 11, SqliteFull = 13, SqliteCannotOpen = 14, SqliteNotADatabase = 26;

    /// <summary>SQLite's extended code when a file is opened on a full disk.</summary>
    const int SqliteNoRoomForIndex = 4874;

    public Refusal(string message) : this(PlayFabErrorCode.InvalidParams, message) { }

    public PlayFabError Error => new(status, code, Message);

    /// <summary>Set when a function refuses: the request itself then succeeds, with this result.</summary>
    internal JsonNode? Result { get; set; }

    internal static Refusal For(Exception error) => error switch
    {
        Refusal refusal => refusal,
        OverflowException => new Refusal("A number is too large"),
        SqliteException { SqliteErrorCode: SqliteCorrupt or SqliteNotADatabase } => Damaged(error.Message),
        SqliteException { SqliteErrorCode: SqliteFull } or SqliteException { SqliteExtendedErrorCode: SqliteNoRoomForIndex } =>
            Trouble(PlayFabErrorCode.StorageFull, "The disk is full; nothing was saved"),
        SqliteException { SqliteErrorCode: SqliteReadOnly or SqliteFailedAccess or SqliteCannotOpen } =>
            Trouble(PlayFabErrorCode.StorageUnwritable, $"{Database.FileName} can't be written ({error.Message})"),
        _ => Trouble(PlayFabErrorCode.InternalServerError, $"{error.GetType().Name}: {error.Message}"),
    };

    internal static Refusal Damaged(string why) => Trouble(PlayFabErrorCode.StorageDamaged, $"{Database.FileName} is damaged and is left as it is ({why})");

    /// <summary>For an error of the backend, not of the request.</summary>
    internal static Refusal Trouble(PlayFabErrorCode code, string message) => new(code, message, HttpStatusCode.InternalServerError);

    internal static Refusal NotYours(string message) => new(PlayFabErrorCode.NotAuthorized, message, HttpStatusCode.Forbidden);
}
