namespace Lumavale.Match3;

/// <summary>A level gives each curtain its colour, the number of pieces that open it, its width and its height.</summary>
public class Curtain_CellFactory : Standard_CellFactory
{
    public override BoardSize GetSize(LevelCell entry) =>
        ValidateParameters(entry.Parameters, entry.Preset) == null ? CreateCell(default, entry).Size : BoardSize.One;

    public override Cell CreateCell(CellPosition position, LevelCell entry = default)
    {
        var curtain = new Curtain_Cell(CellArchetype, position, Gravity, entry);
        // Each line throws for a value that the factory does not declare.
        Declared(curtain.CellColour, 0);
        Declared(curtain.Health, 1);
        Declared(curtain.Size.Width, 2);
        Declared(curtain.Size.Height, 3);
        return curtain;
    }

    protected override string? OnValidateParameter(string parameter, int parameterID) => parameterID switch
    {
        0 => FindFault<TileColour>(parameter, parameterID),
        1 or 2 or 3 => FindFault<int>(parameter, parameterID),
        _ => NoSuchParameter(parameterID),
    };
}
