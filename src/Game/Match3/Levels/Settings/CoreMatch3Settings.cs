namespace Lumavale.Match3;

/// <summary>The match-3 settings that the board itself reads. The game's own settings class adds its tables.</summary>
public class CoreMatch3Settings : Asset
{
    static readonly BoardSize defaultViewSize = new(9, 12);

    /// <summary>The settings of the running game. Throws before they are registered.</summary>
    public static CoreMatch3Settings Instance =>
        Registered ?? throw new InvalidOperationException("Cannot find instance for core match3 settings!");

    internal static CoreMatch3Settings? Registered { get; set; }

    internal static BoardSize MaxViewSize => Registered?.MaxBoardViewSize ?? defaultViewSize;

    /// <summary>The largest part of a board that is shown at once. Its first row and column are a border, and not in play.</summary>
    public virtual BoardSize MaxBoardViewSize { get; set; } = defaultViewSize;

    /// <summary>The colours from which the bonus at the end of a level chooses.</summary>
    public virtual TileColour[] EnabledTileColours { get; set; } = [];

    public virtual Match3AssetLoader? Match3AssetLoader { get; set; }

    public void SetAsInstance() => Registered = this;
}
