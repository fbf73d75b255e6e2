namespace Lumavale.Screens.Level;

/// <summary>
/// Pictures of the gardens behind the board, by the first level that shows each. The first levels show the view library's own garden instead. A picture is only
/// read when it is shown.
/// </summary>
public sealed class LevelGardens : Asset
{
    public Dictionary<int, Picture> From { get; set; } = [];

    /// <summary>Null for the first levels.</summary>
    public Picture? For(int levelNumber) => From.Where(each => each.Key <= levelNumber).OrderBy(each => each.Key).Select(each => each.Value).LastOrDefault();
}
