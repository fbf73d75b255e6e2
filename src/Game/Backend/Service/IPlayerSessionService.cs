namespace Lumavale.Backend;

/// <summary>Knows when the player is at the game.</summary>
public interface IPlayerSessionService : IService
{
    /// <summary>Raised when the game goes to the background.</summary>
    event Action? AppLostFocus;
}
