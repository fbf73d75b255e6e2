using System.Collections;

namespace Lumavale.Framework;

/// <summary>A service whose start-up steps are stepped frame by frame.</summary>
public interface IServiceRoutine : IServiceLoadingMessage
{
    /// <inheritdoc cref="IServiceStandard.InitEssentials"/>
    IEnumerator InitEssentials();

    /// <inheritdoc cref="IServiceStandard.InitFinal"/>
    IEnumerator InitFinal();
}
