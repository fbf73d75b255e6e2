namespace Lumavale.Screens.Level;

/// <summary>The gardens that follow the view library's own, each by the first level that has it. Only the one that is shown is loaded.</summary>
public sealed class LevelGardens : Asset
{
    Picture? shown;

    public Dictionary<int, string> From { get; set; } = [];

    /// <summary>None for the first levels.</summary>
    public Picture? For(int levelNumber)
    {
        var garden = From.Where(each => each.Key <= levelNumber).OrderBy(each => each.Key).Select(each => each.Value).LastOrDefault() is { } key ? Assets.Load<Picture>(key) : null;
        if (garden != shown) shown?.DropPixels();
        return shown = garden;
    }
}
