/*
 * Combinable bits for analytics services; All also covers the unnamed bits.
 */
namespace Lumavale.Services;

[Flags]
public enum AnalyticsServices { None = 0, EngineAnalytics = 1, DeltaDNA = 2, GameAnalytics = 4, Firebase = 8, Facebook = 16, All = int.MaxValue }
