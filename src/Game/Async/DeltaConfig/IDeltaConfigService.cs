namespace Lumavale.Async;

/// <summary>Services that must start after the <see cref="DeltaConfigService"/> depend on this.</summary>
public interface IDeltaConfigService : IServiceStandard;
