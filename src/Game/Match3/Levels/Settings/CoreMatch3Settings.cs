namespace Lumavale.Match3;

/// <summary>The match-3 settings that the engine itself reads. The game's own settings class adds its tables.</summary>
public class CoreMatch3Settings : Asset
{
    static readonly BoardSize defaultViewSize = new(9, 12);
    static CoreMatch3Settings? instance;

    /// <summary>The settings of the running game; an error before they are registered.</summary>
    public static CoreMatch3Settings Instance =>
        instance ?? throw new InvalidOperationException("Cannot find instance for core match3 settings!");

    /// <summary>Nothing before the settings are registered.</summary>
    public static Match3AssetLoader? AssetLoader => instance?.Match3AssetLoader;

    internal static BoardSize MaxViewSize => instance?.MaxBoardViewSize ?? defaultViewSize;

    /// <summary>The largest part of a board that is shown, and in play, at once.</summary>
    public virtual BoardSize MaxBoardViewSize { get; set; } = defaultViewSize;

    /// <summary>The colours from which the bonus at the end of a level chooses.</summary>
    public virtual TileColour[] EnabledTileColours { get; set; } = [];

    public virtual Match3AssetLoader? Match3AssetLoader { get; set; }

    public void SetAsInstance() => instance = this;

    [BeforeFirstScene]
    static void Reset() => instance = null;
}
