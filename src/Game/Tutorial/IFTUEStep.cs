namespace Lumavale.Tutorial;

/// <summary>One thing that a tutorial shows or wants from the player.</summary>
public interface IFTUEStep
{
    /// <summary>Ends the step at once, as if the player had done it.</summary>
    void AutoComplete();
}
