namespace Lumavale.Screens.Hub;

/// <summary>A face or a frame that the profile editor offers.</summary>
public sealed class AvatarChoice : Component
{
    public required UIButton Button { get; set; }
    public required PF_Avatar Look { get; set; }
    public required SceneObject SelectedMark { get; set; }
    public required SceneObject Lock { get; set; }
    /// <summary>Plays on a face that a wedding has just unlocked.</summary>
    public required SceneObject UnlockEffect { get; set; }

    public void Show(int face, int frame, bool isSelected, bool isLocked = false, bool isNew = false)
    {
        Look.ShowLook(face, frame);
        SelectedMark.SetActive(isSelected);
        Lock.SetActive(isLocked);
        UnlockEffect.SetActive(isNew);
    }
}
