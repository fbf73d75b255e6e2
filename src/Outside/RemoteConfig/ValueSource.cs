namespace Lumavale.Outside.RemoteConfig;

/// <summary>Who has given a value: nobody, the game, or the service.</summary>
public enum ValueSource { StaticValue, DefaultValue, RemoteValue }
