namespace Lumavale.Services;

public static class AnalyticsParameterNames
{
    /// <summary>A parameter with this very object as its value is filled in by whoever knows it.</summary>
    public static readonly object AutoFillValue = 1;
}
