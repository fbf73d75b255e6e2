namespace Lumavale.Match3.View;

public class BirdhouseViewData : Component_TileViewData<Birdhouse_TemplateReferences>;
