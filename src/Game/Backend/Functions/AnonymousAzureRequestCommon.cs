namespace Lumavale.Backend;

/// <summary>A request that is sent without a login.</summary>
public abstract class AnonymousAzureRequestCommon : AzureRequestCommon;
