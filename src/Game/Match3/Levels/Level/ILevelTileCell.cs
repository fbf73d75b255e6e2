namespace Lumavale.Match3;

/// <summary>An entry of a level, whether it places a tile or a cell.</summary>
public interface ILevelTileCell
{
    /// <summary>Setting a factory of the other sort is an error.</summary>
    BaseFactory? Factory { get; set; }

    string? ParameterString { get; }

    Match3ObstaclePreset? PresetObject { get; set; }

    /// <summary>The entry's parameter, from its preset if it has one, read by the factory's kind.</summary>
    T GetParameter<T>(int index);

    internal static T GetParameter<T>(ILevelTileCell entry, int index)
    {
        var parameters = entry.ParameterString;
        IReadOnlyList<string> values =
            entry.PresetObject is { } preset ? preset.ParameterValues : string.IsNullOrEmpty(parameters) ? [] : parameters.Split('/');
        if (entry.Factory == null || index >= values.Count)
            throw new InvalidOperationException($"Parameter index is out of bounds for tile {entry.Factory}");
        return entry.Factory.Archetype.GetParameter<T>(index, values[index]);
    }
}
