namespace Lumavale.Async;

/// <summary>For services that must start after the patcher.</summary>
public interface IDeltaConfigService : IServiceStandard;
