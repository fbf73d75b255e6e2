using System.Net;

namespace Lumavale.Outside.PlayFab;

/// <summary>A call that the backend refused or that got no answer. It holds no ticket and no token, so it may be logged.</summary>
public sealed record PlayFabError(int HttpCode, string HttpStatus, PlayFabErrorCode Error, string ErrorMessage)
{
    public PlayFabError(HttpStatusCode status, PlayFabErrorCode error, string message) : this((int)status, status.ToString(), error, message) { }

    /// <summary>The backend's own name for the error, also when <see cref="Error"/> is a number without a name.</summary>
    public string ErrorName { get; init; } = Error.ToString();

    /// <summary>True when only a new login helps.</summary>
    public bool IsSessionOver => Error is PlayFabErrorCode.NotAuthenticated or PlayFabErrorCode.EntityTokenExpired;

    public string GenerateErrorReport() => $"{ErrorName}: {ErrorMessage}";

    public override string ToString() => $"{HttpCode} {HttpStatus}, {GenerateErrorReport()}";

    /// <summary>The request may or may not have been carried out. The game repeats calls that fail with these words.</summary>
    internal static PlayFabError NoAnswer(string why) => new(0, "NoAnswer", PlayFabErrorCode.ConnectionError, $"Received no data in response: {why}");

    internal static PlayFabError Of(Fault fault) => fault switch
    {
        Fault.Refused => new(HttpStatusCode.BadRequest, PlayFabErrorCode.InvalidRequest, "The request was refused"),
        Fault.TicketExpired => new(HttpStatusCode.Unauthorized, PlayFabErrorCode.EntityTokenExpired, "The session was ended early"),
        Fault.Outage => new(HttpStatusCode.ServiceUnavailable, PlayFabErrorCode.ServiceUnavailable, "The service is down"),
        _ => NoAnswer("the connection broke"),
    };
}
