namespace Lumavale.Backend;

/// <summary>The signed-in player.</summary>
public interface IUser
{
    enum LoginTypes { Anonymous, AnonymousKeychain, Facebook, Apple }

    /// <summary>The backend's id of the player.</summary>
    string UserMasterId { get; }

    string? DisplayName { get; }
    DateTime Created { get; }
    LoginTypes LoginType { get; }

    /// <summary>Changes the name in the game only; nothing is sent.</summary>
    void UpdateDisplayName(string displayName);
}
