namespace Lumavale.Match3;

public enum CustomDataType { JellyTurnCount = 0, JellyLastDestroyedTurn = 1 }

/// <summary>Numbers that kinds keep on a board.</summary>
public sealed class BoardStateCustomData
{
    readonly Dictionary<CustomDataType, int> values = [];

    public int GetInt(CustomDataType type, int defaultValue) => values.GetValueOrDefault(type, defaultValue);

    public void SetInt(CustomDataType type, int value) => values[type] = value;

    public BoardStateCustomData Clone()
    {
        var copy = new BoardStateCustomData();
        foreach (var (type, value) in values) copy.values[type] = value;
        return copy;
    }
}
