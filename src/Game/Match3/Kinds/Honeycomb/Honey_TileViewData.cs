namespace Lumavale.Match3.View;

public class Honey_TileViewData : SpriteRenderer_TileViewData
{
    /// <summary>Listens on the bus for as long as the view lives.</summary>
    public Action<object, HoneyJiggleEvent>? OnJiggle { get; set; }
}
