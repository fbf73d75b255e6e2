namespace Lumavale.Engine;

/// <summary>
/// The root of a part of the user interface. It lays itself over the camera's view, in the same world as everything else, so that
/// a point of the interface and a point of the board can be compared.
/// </summary>
public sealed class UICanvas : SortingGroup
{
    /// <summary>
    /// For a canvas below another one: it leaves its parents' place in the drawing order and stands in the scene by its own layer and order.
    /// </summary>
    public bool SortsApart { get; set; }
}
