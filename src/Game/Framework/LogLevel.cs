namespace Lumavale.Framework;

/// <summary>
/// How much the bootstrap, the service provider and the state machines log. Errors are logged at every level, and a state machine logs only at
/// <see cref="Verbose"/>.
/// </summary>
public enum LogLevel { None, ErrorOnly, Standard, Verbose }
