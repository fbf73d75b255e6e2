namespace Lumavale.Backend;

/// <summary>An error from a call that a function made itself.</summary>
public sealed class AzureClassAPIError;
