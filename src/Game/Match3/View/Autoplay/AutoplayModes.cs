namespace Lumavale.Match3.View;

/// <summary>What an unattended game is after. Buttons say for which of these they are pressed.</summary>
[Flags]
public enum AutoplayModes
{
    Default = 0,

    /// <summary>Plans weddings, too.</summary>
    Tasks = 1,
}
