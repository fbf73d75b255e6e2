namespace Lumavale.Match3.View;

/// <summary>The data of one piece's picture. The view archetype, which all pieces of a kind share, makes and reads it.</summary>
public abstract class BaseViewData
{
    public ViewState ViewState { get; set; }
}

public class TileViewData : BaseViewData;

public class CellViewData : BaseViewData;
