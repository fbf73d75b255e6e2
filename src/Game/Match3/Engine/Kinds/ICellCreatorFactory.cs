namespace Lumavale.Match3;

/// <summary>A factory whose tiles lay cells during play. The level keeps a layer above its own cells free for them.</summary>
public interface ICellCreatorFactory
{
    CellFactory? CreatedCellFactory { get; }
}
