namespace Lumavale.Screens.Level;

/// <summary>The gardens that follow the view library's own, each by the first level that has it. None is read before it is shown.</summary>
public sealed class LevelGardens : Asset
{
    public Dictionary<int, Picture> From { get; set; } = [];

    /// <summary>None for the first levels.</summary>
    public Picture? For(int levelNumber) => From.Where(each => each.Key <= levelNumber).OrderBy(each => each.Key).Select(each => each.Value).LastOrDefault();
}
