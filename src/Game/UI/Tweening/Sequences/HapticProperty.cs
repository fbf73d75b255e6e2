/*
 * Gives one haptic impact of the chosen strength when the timeline reaches the inherited
 * StartTime.
 */
namespace Lumavale.UI;

public sealed class HapticProperty : MomentProperty
{
    public HapticTypes HapticType { get; set; } = HapticTypes.Rigid;

    public enum HapticTypes { Light, Medium, Heavy, Rigid }

    protected override void Happen()
    {
        // Without ready services the impact is skipped, and the rest of the sequence plays on.
        if (!ServiceProvider.Ready) return;
        var haptics = Service.Get<HapticService>();
        switch (HapticType)
        {
            case HapticTypes.Light: haptics.LightImpact(); break;
            case HapticTypes.Medium: haptics.MediumImpact(); break;
            case HapticTypes.Heavy: haptics.HeavyImpact(); break;
            default: haptics.RigidImpact(); break;
        }
    }
}
