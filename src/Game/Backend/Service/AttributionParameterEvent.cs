namespace Lumavale.Backend;

/// <summary>Whoever reports where players come from attaches this to each report.</summary>
public readonly record struct AttributionParameterEvent(string Key, string Value);
