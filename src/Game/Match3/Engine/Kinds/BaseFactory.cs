namespace Lumavale.Match3;

/// <summary>Makes the pieces of one kind from the entries of a level, with the parameters that it declares.</summary>
public abstract class BaseFactory : BaseLoadableMatch3Asset
{
    /// <summary>In the order of the values in a level's parameter text.</summary>
    public FactoryParameterSetup[] Parameters { get; set; } = [];

    /// <summary>Makes the next stronger variant of the same kind, if there is one.</summary>
    public BaseFactory? NextTierFactory { get; set; }

    public abstract BaseArchetype Archetype { get; }

    /// <summary>The most work that a piece still to be made can be for a goal.</summary>
    public virtual int GetGoalDistanceWorstCase(BoardState board, Match3ObstaclePreset? preset, bool includeMultiplier) => 1;

    /// <summary>What is wrong with the parameters of a level's entry, or nothing.</summary>
    public virtual string? ValidateParameters(string? parameterString, Match3ObstaclePreset? preset)
    {
        if (Parameters.Length == 0) return null;
        if (preset == null && string.IsNullOrEmpty(parameterString)) return "Missing parameters!";
        IReadOnlyList<string> values = preset != null ? preset.ParameterValues : parameterString!.Split('/');
        for (var i = 0; i < Parameters.Length; i++)
        {
            if (i >= values.Count) return "Missing parameter: " + Parameters[i].Description;
            if (!Parameters[i].PossibleValues.Contains(values[i])) return InvalidValue(i, values[i]);
            if (OnValidateParameter(values[i], i) is { } fault) return fault;
        }
        return null;
    }

    /// <summary>What is wrong with the values that the factory itself declares as possible, or nothing.</summary>
    public string? ValidatePossibleParameters()
    {
        for (var i = 0; i < Parameters.Length; i++)
            foreach (var value in Parameters[i].PossibleValues)
                if (OnValidateParameter(value, i) is { } fault) return fault;
        return null;
    }

    /// <summary>What is wrong with one value, for factories whose parameters have a form of their own.</summary>
    protected virtual string? OnValidateParameter(string parameter, int parameterID) => null;

    /// <summary>Why the kind can't read the text as a <typeparamref name="T"/>, or nothing.</summary>
    protected string? FindFault<T>(string parameter, int parameterID)
    {
        try
        {
            Archetype.GetParameter<T>(parameterID, parameter);
            return null;
        }
        catch (Exception error)
        {
            return error.Message;
        }
    }

    /// <summary>Refuses a value that the factory does not declare as possible; for parameters whose other values have no look or cannot be played.</summary>
    protected T Declared<T>(T value, int parameterID) where T : notnull =>
        Parameters.ElementAtOrDefault(parameterID) is not { } setup || setup.PossibleValues.Contains(value.ToString())
            ? value
            : throw new InvalidDataException(InvalidValue(parameterID, value));

    string InvalidValue(int parameterID, object value) => $"Parameter '{Parameters[parameterID].Description}' has an invalid value: {value}";

    protected string NoSuchParameter(int parameterID) => $"Invalid parameter ID '{parameterID}' for factory '{Name}'";
}
