namespace Lumavale.Playtests;

/// <summary>Watches one thing that must hold whoever plays, and reports to the <see cref="Playtest"/> when it doesn't. It changes nothing in the game.</summary>
public interface IWatchdog
{
    /// <summary>Called right before each frame.</summary>
    void BeforeFrame() { }

    /// <summary>Called after each frame.</summary>
    void Look(Playtest test);

    /// <summary>Called when the robot has come to its end.</summary>
    void Conclude(Playtest test) { }
}
