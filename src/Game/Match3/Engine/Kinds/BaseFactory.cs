namespace Lumavale.Match3;

/// <summary>Makes pieces of one kind. An entry of a level names a factory, and gives values for the parameters that the factory declares.</summary>
public abstract class BaseFactory : BaseLoadableMatch3Asset
{
    /// <summary>The declared parameters, in the order of their values in a level's entry.</summary>
    public FactoryParameterSetup[] Parameters { get; set; } = [];

    /// <summary>The factory of the next stronger variant of the same kind; null for the strongest.</summary>
    public BaseFactory? NextTierFactory { get; set; }

    public abstract BaseArchetype Archetype { get; }

    /// <summary>The most that one piece can add to the distance to the goals, for pieces that are still to be made.</summary>
    /// <param name="includeMultiplier">True to apply the kind's <see cref="BaseArchetype.DifficultyMultiplier"/>.</param>
    public virtual int GetGoalDistanceWorstCase(BoardState board, Match3ObstaclePreset? preset, bool includeMultiplier) => 1;

    /// <summary>Says what is wrong with the parameters of a level's entry; null when nothing is.</summary>
    public virtual string? ValidateParameters(string? parameterString, Match3ObstaclePreset? preset)
    {
        if (Parameters.Length == 0) return null;
        if (preset == null && string.IsNullOrEmpty(parameterString)) return "Missing parameters!";
        IReadOnlyList<string> values = preset != null ? preset.ParameterValues : parameterString!.Split('/');
        for (int i = 0; i < Parameters.Length; i++)
        {
            if (i >= values.Count) return "Missing parameter: " + Parameters[i].Description;
            if (!Parameters[i].PossibleValues.Contains(values[i])) return InvalidValue(i, values[i]);
            if (OnValidateParameter(values[i], i) is { } fault) return fault;
        }
        return null;
    }

    /// <summary>Says what is wrong with the values that the factory itself declares as possible; null when nothing is.</summary>
    public string? ValidatePossibleParameters()
    {
        for (int i = 0; i < Parameters.Length; i++)
            foreach (string value in Parameters[i].PossibleValues)
                if (OnValidateParameter(value, i) is { } fault) return fault;
        return null;
    }

    /// <summary>Says what is wrong with one value; null when nothing is. For factories whose parameters have a form of their own.</summary>
    protected virtual string? OnValidateParameter(string parameter, int parameterID) => null;

    /// <summary>Says why the kind can't read the text as a <typeparamref name="T"/>; null when it can.</summary>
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

    /// <summary>Returns the value, or throws when the factory does not declare it as possible: other values have no look or can't be played.</summary>
    protected T Declared<T>(T value, int parameterID) where T : notnull =>
        Parameters.ElementAtOrDefault(parameterID) is not { } setup || setup.PossibleValues.Contains(value.ToString())
            ? value
            : throw new InvalidDataException(InvalidValue(parameterID, value));

    string InvalidValue(int parameterID, object value) => $"Parameter '{Parameters[parameterID].Description}' has an invalid value: {value}";

    protected string NoSuchParameter(int parameterID) => $"Invalid parameter ID '{parameterID}' for factory '{Name}'";
}
