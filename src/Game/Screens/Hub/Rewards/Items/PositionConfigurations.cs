using System.Numerics;

namespace Lumavale.Screens.Hub;

/// <summary>Where rewards stand that are shown together: the first layout is for one, the second for two, and so on.</summary>
public sealed class PositionConfigurations : Component
{
    public sealed class PositionConfig
    {
        /// <summary>From the middle of the component's object.</summary>
        public Vector2[] Transforms = [];
        /// <summary>The place that coins take.</summary>
        public int CoinTransformID;
        /// <summary>The more rewards, the smaller.</summary>
        public float Scale = 1;
    }

    public PositionConfig[] configs = [];

    public int ConfigCount => configs.Length;

    public PositionConfig GetConfig(int index) =>
        configs.ElementAtOrDefault(index) ?? throw new ArgumentOutOfRangeException(nameof(index), $"Invalid position config index! {index}");

    /// <summary>A place for each of so many rewards: the coins take theirs, the others the rest in order.</summary>
    /// <param name="coinIndex">Which of the rewards is coins; -1 for none.</param>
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
