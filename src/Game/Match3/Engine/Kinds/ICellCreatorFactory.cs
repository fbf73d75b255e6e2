namespace Lumavale.Match3;

/// <summary>A factory whose tiles lay cells during play. The level keeps a layer free for these cells, above those that it places.</summary>
public interface ICellCreatorFactory
{
    CellFactory? CreatedCellFactory { get; }
}
