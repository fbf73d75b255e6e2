namespace Lumavale.Services;

/// <param name="Type">Such as "USD".</param>
public readonly record struct AnalyticsRealCurrency(string Type, long Amount);
