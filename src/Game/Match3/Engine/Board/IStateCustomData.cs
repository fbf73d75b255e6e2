namespace Lumavale.Match3;

/// <summary>State that a kind keeps on a board under a name.</summary>
public interface IStateCustomData
{
    /// <summary>An independent copy for a copy of the board.</summary>
    IStateCustomData Clone();
}
