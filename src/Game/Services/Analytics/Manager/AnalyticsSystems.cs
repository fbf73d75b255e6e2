/*
 * Bits that AnalyticsOverrides tests with HasFlag, so they must not overlap.
 */
namespace Lumavale.Services;

[Flags]
public enum AnalyticsSystems { EngineAnalytics = 1, DeltaDNA = 2, GameAnalytics = 4, FirebaseAnalytics = 8, Facebook = 16 }
