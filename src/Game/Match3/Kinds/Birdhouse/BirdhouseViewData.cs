namespace Lumavale.Match3.View;

/// <summary>A shorter name for its base class.</summary>
public class BirdhouseViewData : Component_TileViewData<Birdhouse_TemplateReferences>;
