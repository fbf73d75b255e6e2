using Lumavale.Match3;

namespace Lumavale.UI;

/// <summary>
/// Short vibrations that make a touch felt. Nothing vibrates while <see cref="HapticsEnabled"/> is false, which it is until the player's settings are read.
/// </summary>
public sealed class HapticService : IServiceStandard
{
    public bool HapticsEnabled { get; set; }

    public void InitEssentials()
    {
        EventManager.Listen<TileMatchEvent>((_, _) => LightImpact());
        EventManager.Listen<PowerupCreatedEvent>((_, _) => LightImpact());
    }

    public void InitFinal() { }

    public void ToggleHaptics(bool enabled) => HapticsEnabled = enabled;

    public void LightImpact() => Vibrate(milliseconds: 25, strength: 153);

    public void MediumImpact() => Vibrate(milliseconds: 30, strength: 204);

    /// <summary>Vibrates several times, with <paramref name="delayMs"/> milliseconds of game time after each.</summary>
    public void MediumImpact(int loop, int delayMs)
    {
        if (HapticsEnabled) Run().Forget(nameof(MediumImpact));

        async ValueTask Run()
        {
            for (int i = 0; i < loop; i++)
            {
                MediumImpact();
                await Wait.Seconds(delayMs / 1000f);
            }
        }
    }

    public void RigidImpact() => Vibrate(milliseconds: 25, strength: 178);

    public void HeavyImpact() => Vibrate(milliseconds: 400);

    public void ErrorHaptic() => Vibrate(milliseconds: 500);

    void Vibrate(int milliseconds, byte? strength = null)
    {
        if (HapticsEnabled) Device.Vibrate(milliseconds, strength);
    }
}
