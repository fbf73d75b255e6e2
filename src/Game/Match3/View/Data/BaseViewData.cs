namespace Lumavale.Match3.View;

/// <summary>What the picture of one piece remembers. Its archetype, which all pieces of a kind share, makes and reads it.</summary>
public abstract class BaseViewData
{
    public ViewState ViewState { get; set; }
}

public class TileViewData : BaseViewData;

public class CellViewData : BaseViewData;
