namespace Lumavale.Match3;

/// <summary>An authored match-3 asset that the asset loader finds by its id.</summary>
public abstract class BaseLoadableMatch3Asset : Asset;
