namespace Lumavale.Screens.Level;

/// <summary>The gardens that follow the view library's own, each by the first level that has it. Only the one that is shown is loaded.</summary>
public sealed class LevelGardens : Asset
{
    public Dictionary<int, string> From { get; set; } = [];

    /// <summary>None for the first levels.</summary>
    public Picture? For(int levelNumber) =>
        From.Where(garden => garden.Key <= levelNumber).OrderBy(garden => garden.Key).Select(garden => garden.Value).LastOrDefault() is { } key ? Assets.Load<Picture>(key) : null;
}
