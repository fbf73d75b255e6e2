namespace Lumavale.Screens.Level;

/// <summary>Owns the cheering Tilda, of whom there is only one, and shows her on the screen that needs her.</summary>
public sealed class MascotService : Component, IService
{
    public required SceneObject MascotObject { get; set; }

    /// <summary>A point above her hair.</summary>
    public required SceneObject MascotTopTransform { get; set; }

    /// <summary>
    /// Shows her in the middle of <paramref name="parent"/>, where she stands. She is 800 by 1000 large, and cut off in a straight line below.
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
