namespace Lumavale.Outside.Embedded;

/// <summary>Marks a static method with one <see cref="FunctionCall"/> as the backend's function of the method's name.</summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class FunctionAttribute : Attribute
{
    /// <summary>True when its requests come inside "CommonFunctionModel".</summary>
    public bool IsCarried { get; init; }

    public bool IsForDevelopers { get; init; }

    /// <summary>False when the answer leaves out the player's changes, because the game knows them already or fetches everything anew.</summary>
    public bool TellsChanges { get; init; } = true;
}
