using Lumavale.Outside.Adverts;

namespace Lumavale.Services;

/// <summary>A report of the mediation service, as the ad manager's listeners read it.</summary>
sealed class AdInfoProvider(AdReport report) : IAdInfoProvider, IErrorInfoProvider, IRewardProvider
{
    public string AdUnitIdentifier => report.Unit;
    public string NetworkName => report.Network;
    public string Placement => report.Placement;
    public double Revenue => report.Revenue;
    public string RevenuePrecision => report.RevenuePrecision;
    public int ErrorCode => report.ErrorCode;
    public string Message => report.ErrorMessage;
    public int MediatedNetworkErrorCode => report.ErrorCode;
    public string MediatedNetworkErrorMessage => report.ErrorMessage;
    public string AdLoadFailureInfo => $"{report.Signal} in {report.Unit}";
}
