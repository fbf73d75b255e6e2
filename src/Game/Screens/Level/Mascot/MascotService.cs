namespace Lumavale.Screens.Level;

/// <summary>Owns the cheering Tilda, of whom there is only one, and shows her on the screen that needs her.</summary>
public sealed class MascotService : Component, IService
{
    public required SceneObject MascotObject { get; set; }

    /// <summary>A point above her hair.</summary>
    public required SceneObject MascotTopTransform { get; set; }

    /// <summary>
    /// Moves her to <paramref name="parent"/> and shows her. The middle of her lower edge lies on the parent's position. She is 800 pixels wide and 1000 high,
    /// and cut off in a straight line below, so something must cover that edge.
    /// </summary>
    public void ShowMascot(SceneObject parent)
    {
        MascotObject.SetParent(parent, keepWorldPose: false);
        (MascotObject.LocalPosition, MascotObject.LocalScale) = (default, new(1));
        MascotObject.SetActive(true);
    }

    public void HideMascot() => MascotObject.SetActive(false);

    protected override void OnCreate() => HideMascot();
}
