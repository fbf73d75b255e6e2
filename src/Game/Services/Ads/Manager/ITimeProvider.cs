using Lumavale.Outside;

namespace Lumavale.Services;

public interface ITimeProvider
{
    /// <summary>In UTC.</summary>
    DateTime Now { get; }
}

public sealed class DefaultTimeProvider : ITimeProvider
{
    public DateTime Now => OutsideWorld.UtcNow;
}
