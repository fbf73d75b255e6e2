namespace Lumavale.Engine;

public enum CursorShape
{
    Arrow,
    /// <summary>Something can be pressed here.</summary>
    Hand,
    /// <summary>Something can be written here.</summary>
    Text,
}
