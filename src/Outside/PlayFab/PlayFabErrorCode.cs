namespace Lumavale.Outside.PlayFab;

/// <summary>Why the backend did not do what was asked. A server may send numbers that have no name here.</summary>
public enum PlayFabErrorCode
{
    Unknown = 1,
    ConnectionError = 2,
    JsonParseError = 3,
    InvalidParams = 1000,
    AccountNotFound = 1001,
    AccountAlreadyLinked = 1011,
    LinkedAccountAlreadyClaimed = 1012,
    InvalidFacebookToken = 1013,
    AccountNotLinked = 1014,
    ItemNotFound = 1047,
    WrongVirtualCurrency = 1052,
    WrongPrice = 1053,
    InsufficientFunds = 1059,
    BodyTooLarge = 1068,
    InvalidRequest = 1071,
    NotAuthenticated = 1074,
    NotAuthorized = 1089,
    InternalServerError = 1110,
    ServiceUnavailable = 1123,
    InvalidAPIEndpoint = 1131,
    CloudScriptNotFound = 1136,
    LeaderboardVersionNotAvailable = 1277,
    EntityTokenExpired = 1336,

    // Problems of the embedded backend with its file. The player must be told of them.
    StorageDamaged = 90001,
    StorageTooNew = 90002,
    StorageFull = 90003,
    StorageUnwritable = 90004,
}
