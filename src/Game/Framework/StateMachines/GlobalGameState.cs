namespace Lumavale.Framework;

/// <summary>Data that outlives single states, one object for each type.</summary>
public static class GlobalGameState
{
    public static readonly Dictionary<Type, object> stateData = [];
}
