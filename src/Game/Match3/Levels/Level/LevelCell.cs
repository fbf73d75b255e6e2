namespace Lumavale.Match3;

/// <summary>A cell that a level places. In a level Y grows upward.</summary>
public record struct LevelCell(
    CellPosition Position,
    CellFactory? Cell,
    string? Parameters = null,
    Match3ObstaclePreset? Preset = null,
    CreationSource CreationSource = CreationSource.Unknown) : ILevelTileCell
{
    BaseFactory? ILevelTileCell.Factory { readonly get => Cell; set => Cell = (CellFactory?)value; }

    readonly string? ILevelTileCell.ParameterString => Parameters;

    Match3ObstaclePreset? ILevelTileCell.PresetObject { readonly get => Preset; set => Preset = value; }

    public readonly T GetParameter<T>(int index) => ILevelTileCell.GetParameter<T>(this, index);

    public override readonly string ToString() => $"{Cell?.Name} - ({Position.X}, {Position.Y}, {Position.Layer})";
}
