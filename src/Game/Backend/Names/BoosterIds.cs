/*
 * Names each booster type by the constant's own name, so renaming a constant changes its value
 * too, along with what BoosterItemIds accepts.
 */
namespace Lumavale.Backend;

/// <summary>The types of boosters.</summary>
public static class BoosterIds
{
    public const string Homing = nameof(Homing);
    public const string Rocket = nameof(Rocket);
    public const string Bomb = nameof(Bomb);
    public const string DiscoBall = nameof(DiscoBall);
    public const string Hammer = nameof(Hammer);
    public const string Fireworks = nameof(Fireworks);
    public const string Arrow = nameof(Arrow);
    public const string Glove = nameof(Glove);
}
