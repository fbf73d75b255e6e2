namespace Lumavale.Engine;

/// <summary>
/// The root of a part of the user interface. It lays itself over the camera's view, in the same world as everything else, so that
/// a point of the interface and a point of the board can be compared.
/// </summary>
public sealed class UICanvas : SortingGroup;
