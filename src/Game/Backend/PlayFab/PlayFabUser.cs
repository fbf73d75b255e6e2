namespace Lumavale.Backend;

/// <inheritdoc cref="IUser"/>
/// <param name="UserTitleId">The id of the player's entity.</param>
/// <param name="NewUser">True when this login has created the player.</param>
public sealed record PlayFabUser(string UserMasterId, string? UserTitleId, bool NewUser, DateTime Created, IUser.LoginTypes LoginType) : IUser
{
    public string? DisplayName { get; set; }

    public void UpdateDisplayName(string displayName) => DisplayName = displayName;
}
