/*
 * Holds an amount of one currency with its kind, compared by value.
 */
namespace Lumavale.Services;

public readonly record struct AnalyticsVirtualCurrency(string Name, VirtualCurrencyKind Kind, long Amount);
