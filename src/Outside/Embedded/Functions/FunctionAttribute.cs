namespace Lumavale.Outside.Embedded;

/// <summary>Makes a static method that takes a <see cref="FunctionCall"/> the backend's function of that name.</summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class FunctionAttribute : Attribute
{
    /// <summary>It comes inside "CommonFunctionModel".</summary>
    public bool IsCarried { get; init; }

    public bool IsForDevelopers { get; init; }

    /// <summary>False where the game knows the changes already, or fetches everything anew.</summary>
    public bool TellsChanges { get; init; } = true;
}
