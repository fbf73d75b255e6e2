using Lumavale.Backend;

namespace Lumavale.Screens.Hub;

/// <summary>A face in its frame: the player's own, a given one, or one that is made up for a rival. The template is <c>account/avatar</c>.</summary>
public sealed class PF_Avatar : Component
{
    public enum DisplayMode { StandardAvatar, DeterminedAvatar, ForRandomIcon }

    public required UIImage imgAvatar, imgFrame;
    public DisplayMode displayModeKey;
    public int avatarCombinedDataDetermined, seedForRandomness;

    /// <summary>True to leave out the disc behind the face, for a person who sits or stands in a scene.</summary>
    public bool showsPersonOnly;

    public void ShowPlayer() => Show(DisplayMode.StandardAvatar);

    public void ShowLook(int faceIndex, int frameIndex)
    {
        avatarCombinedDataDetermined = faceIndex << 8 | frameIndex; // like AvatarAssetLoader.AvatarCombinedData
        Show(DisplayMode.DeterminedAvatar);
    }

    /// <summary>The same seed always gives the same look.</summary>
    public void ShowRival(int seed)
    {
        seedForRandomness = seed;
        Show(DisplayMode.ForRandomIcon);
    }

    public void RefreshAvatar()
    {
        if (!ServerService.UserLoggedIn || Service.TryGet<AvatarAssetLoader>() is not { } avatars) return;
        if (displayModeKey == DisplayMode.ForRandomIcon)
        {
            var chance = new Random(seedForRandomness);
            var faces = avatars.LoadAllAvatarsForFakeUser();
            var frames = avatars.LoadAllFramesForFakeUser();
            Dress(faces[chance.Next(faces.Count)], frames[chance.Next(frames.Count)]);
            return;
        }
        int look = displayModeKey == DisplayMode.StandardAvatar ? avatars.AvatarCombinedData : avatarCombinedDataDetermined;
        AvatarAssetLoader.GetAvatarDataBreakdown(look, out byte face, out byte frame);
        UpdateAssets(face, frame);
    }

    /// <summary>Numbers beyond the last face or frame count on from the first: a stored look may come from a newer version, which has more.</summary>
    public void UpdateAssets(int avatarIndex, int frameIndex)
    {
        var avatars = Service.Get<AvatarAssetLoader>();
        Dress(avatars.LoadCharacter(avatarIndex % avatars.GetCountOfCharacter()), avatars.LoadFrame(frameIndex % avatars.GetCountOfFrame()));
    }

    protected override void OnEnable()
    {
        EventManager.Listen<AvatarChangedEvent>(Follow);
        RefreshAvatar();
    }

    protected override void OnDisable() => EventManager.RemoveListener<AvatarChangedEvent>(Follow);

    void Follow(object sender, AvatarChangedEvent change) => RefreshAvatar();

    void Dress(Picture face, Picture frame)
    {
        imgAvatar.Picture = showsPersonOnly ? Assets.Load<Picture>(face.Key + "-person") : face;
        imgFrame.Picture = frame;
    }

    void Show(DisplayMode mode)
    {
        displayModeKey = mode;
        RefreshAvatar();
    }
}
