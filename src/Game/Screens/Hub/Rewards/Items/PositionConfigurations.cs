using System.Numerics;

namespace Lumavale.Screens.Hub;

/// <summary>Places for rewards that are shown together: the first layout is for one reward, the second for two, and so on.</summary>
public sealed class PositionConfigurations : Component
{
    public sealed class PositionConfig
    {
        /// <summary>The places, measured from the middle of the component's object.</summary>
        public Vector2[] Transforms = [];
        /// <summary>The index of the place that coins take.</summary>
        public int CoinTransformID;
        public float Scale = 1;
    }

    public PositionConfig[] configs = [];

    public int ConfigCount => configs.Length;

    public PositionConfig GetConfig(int index) =>
        configs.ElementAtOrDefault(index) ?? throw new ArgumentOutOfRangeException(nameof(index), $"Invalid position config index! {index}");

    /// <summary>The place of each reward. Coins take the one that is meant for them, the other rewards take the rest in order.</summary>
    /// <param name="coinIndex">The index of the coins among the rewards; -1 if there are none.</param>
    public List<Vector2> Arrange(int count, int coinIndex)
    {
        var config = GetConfig(count - 1);
        if (config.Transforms.Length != count) throw new InvalidOperationException($"Invalid reward count in reward configuration {count - 1}!");
        List<Vector2> places = [.. config.Transforms];
        if (coinIndex < 0) return places;
        places.RemoveAt(config.CoinTransformID);
        places.Insert(coinIndex, config.Transforms[config.CoinTransformID]);
        return places;
    }
}
