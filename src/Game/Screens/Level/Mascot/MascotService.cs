namespace Lumavale.Screens.Level;

/// <summary>Owns the one cheering Tilda, and lends her to the screen that wants her.</summary>
public sealed class MascotService : Component, IService
{
    public required SceneObject MascotObject { get; set; }

    /// <summary>A point above her hair.</summary>
    public required SceneObject MascotTopTransform { get; set; }

    /// <summary>She is 800 by 1000 large and stands on the parent's middle; her lower edge is a straight cut.</summary>
    public void ShowMascot(SceneObject parent)
    {
        MascotObject.SetParent(parent, keepWorldPose: false);
        (MascotObject.LocalPosition, MascotObject.LocalScale) = (default, new(1));
        MascotObject.SetActive(true);
    }

    public void HideMascot() => MascotObject.SetActive(false);

    protected override void OnCreate() => HideMascot();
}
