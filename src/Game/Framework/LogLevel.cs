namespace Lumavale.Framework;

/// <summary>How much the bootstrap, the service provider and the state machines log. A state machine logs only at <see cref="Verbose"/>.</summary>
public enum LogLevel { None, ErrorOnly, Standard, Verbose }
