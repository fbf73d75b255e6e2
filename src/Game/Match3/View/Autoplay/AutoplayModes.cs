namespace Lumavale.Match3.View;

/// <summary>What an unattended game does. Each marked button says in which of these modes it is pressed.</summary>
[Flags]
public enum AutoplayModes
{
    Default = 0,

    /// <summary>The game also plans weddings.</summary>
    Tasks = 1,
}
