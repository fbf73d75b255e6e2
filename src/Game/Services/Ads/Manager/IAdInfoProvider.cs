namespace Lumavale.Services;

public interface IAdInfoProvider
{
    string AdUnitIdentifier { get; }
    string NetworkName { get; }
    string Placement { get; }
    double Revenue { get; }
    string RevenuePrecision { get; }
}
