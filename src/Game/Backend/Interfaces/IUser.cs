namespace Lumavale.Backend;

/// <summary>Who is signed in.</summary>
public interface IUser
{
    enum LoginTypes { Anonymous, AnonymousKeychain, Facebook, Apple }

    /// <summary>The backend's id of the player.</summary>
    string UserMasterId { get; }

    string? DisplayName { get; }
    DateTime Created { get; }
    LoginTypes LoginType { get; }

    /// <summary>Only here; nothing is sent.</summary>
    void UpdateDisplayName(string displayName);
}
