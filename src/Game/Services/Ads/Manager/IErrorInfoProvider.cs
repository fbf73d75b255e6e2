namespace Lumavale.Services;

public interface IErrorInfoProvider
{
    int ErrorCode { get; }
    string Message { get; }
    int MediatedNetworkErrorCode { get; }
    string MediatedNetworkErrorMessage { get; }
    string AdLoadFailureInfo { get; }
}
