/*
 * Holds an amount of one named item, compared by value.
 */
namespace Lumavale.Services;

public readonly record struct AnalyticsItem(string Name, string Type, long Amount);
