namespace Lumavale.Screens.Level;

/// <summary>The gardens that follow the view library's own, each by the first level that has it. None is loaded before it is shown.</summary>
public sealed class LevelGardens : Asset
{
    public Dictionary<int, string> From { get; set; } = [];

    /// <summary>None for the first levels.</summary>
    public Picture? For(int levelNumber) =>
        From.Where(each => each.Key <= levelNumber).OrderBy(each => each.Key).Select(each => each.Value).LastOrDefault() is { } key ? Assets.Load<Picture>(key) : null;
}
