using Lumavale.Debugging;

namespace Lumavale.Samples;

static class DebugSamples
{
    /// <summary>Shows invented options instead of the game's own, because anybody can open a sample.</summary>
    [Sample("DebugConsole")]
    static void EachKind(PNL_DebugConsole panel) => panel.Host(new Bakery());

    sealed class Bakery
    {
        [Listed("Cake", "One to five", Min = 1, Max = 5)]
        public int Tiers { get; set; } = 3;

        [Listed("Cake")]
        public bool HasRoses { get; set; } = true;

        [Listed("Cake", "Enough for so many guests")]
        public int Slices => 24 * Tiers;

        [Listed("Oven", Step = 5)]
        public float Degrees { get; set; } = 180;

        [Listed("Cake", "Only one tier is left", AsksFirst = true)]
        public void Eat() => Tiers = 1;
    }
}
