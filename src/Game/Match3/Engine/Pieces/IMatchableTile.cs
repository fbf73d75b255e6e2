namespace Lumavale.Match3;

/// <summary>A tile that matches by its colour. Tiles without it never match.</summary>
public interface IMatchableTile
{
    TileColour Colour { get; }
}
