namespace Lumavale.Match3;

/// <summary>An entry of a level, which places a tile or a cell.</summary>
public interface ILevelTileCell
{
    /// <summary>Throws when a tile's entry is given a cell factory, or the other way round.</summary>
    BaseFactory? Factory { get; set; }

    string? ParameterString { get; }

    Match3ObstaclePreset? PresetObject { get; set; }

    /// <summary>One parameter of the entry, or of its preset if it has one, as the factory's kind reads it.</summary>
    T GetParameter<T>(int index);

    internal static T GetParameter<T>(ILevelTileCell entry, int index)
    {
        string? parameters = entry.ParameterString;
        IReadOnlyList<string> values =
            entry.PresetObject is { } preset ? preset.ParameterValues
            : string.IsNullOrEmpty(parameters) ? []
            : parameters.Split('/');
        if (entry.Factory == null || index >= values.Count)
            throw new InvalidOperationException($"Parameter index is out of bounds for tile {entry.Factory}");
        return entry.Factory.Archetype.GetParameter<T>(index, values[index]);
    }
}
