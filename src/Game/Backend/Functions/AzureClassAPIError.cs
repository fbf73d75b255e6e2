namespace Lumavale.Backend;

/// <summary>An error that a function met in a call of its own.</summary>
public sealed class AzureClassAPIError;
