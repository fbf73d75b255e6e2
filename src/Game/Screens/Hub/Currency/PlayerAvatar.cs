using Lumavale.Backend;

namespace Lumavale.Screens.Hub;

/// <summary>Shows the face and the frame of the signed-in player, and follows when they change.</summary>
public sealed class PlayerAvatar : Component
{
    public required UIImage Face { get; set; }

    public required UIImage Frame { get; set; }

    protected override void OnEnable()
    {
        EventManager.Listen<AvatarChangedEvent>(Show);
        Show(this, default);
    }

    protected override void OnDisable() => EventManager.RemoveListener<AvatarChangedEvent>(Show);

    void Show(object sender, AvatarChangedEvent change)
    {
        if (!ServerService.UserLoggedIn) return;
        // The record may come from a newer version, with more faces.
        var avatars = Service.Get<AvatarAssetLoader>();
        Face.Picture = avatars.LoadCharacter(avatars.AvatarIndex % avatars.GetCountOfCharacter());
        Frame.Picture = avatars.LoadFrame(avatars.FrameIndex % avatars.GetCountOfFrame());
    }
}
