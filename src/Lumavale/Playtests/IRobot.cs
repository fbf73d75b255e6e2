namespace Lumavale.Playtests;

/// <summary>Plays a <see cref="Playtest"/>. It acts between the frames, so it outlives a restart of the game, and its thinking takes no frame's time.</summary>
public interface IRobot
{
    /// <summary>All that it does. Each number says how many frames pass before it goes on, and the playtest ends with the last one.</summary>
    IEnumerable<int> Play(Playtest test);
}
