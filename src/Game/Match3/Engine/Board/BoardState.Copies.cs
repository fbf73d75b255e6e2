namespace Lumavale.Match3;

// Copies of the board on which moves are tried unseen, and its layout as text and hash.
public sealed partial class BoardState
{
    /// <summary>
    /// An independent board in the same state with a hidden view, which draws the same random numbers next. Only kinds and level
    /// properties are shared. It begins in the first section.
    /// </summary>
    public BoardState Clone() => throw new NotImplementedException();

    /// <summary>The layout in one line, row by row.</summary>
    public string GetLayoutString(bool includeTileIds) => throw new NotImplementedException();

    /// <summary>Equal for boards whose pieces look the same.</summary>
    public int LayoutHashCode() => throw new NotImplementedException();
}
