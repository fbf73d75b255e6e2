namespace Lumavale.Playtests;

/// <summary>Plays a <see cref="Playtest"/>. It acts between the frames, so it outlives a restart of the game, and its thinking is part of no frame.</summary>
public interface IRobot
{
    /// <summary>All that it does, as one long gesture: each number is how many frames pass before it goes on. The playtest ends with it.</summary>
    IEnumerable<int> Play(Playtest test);
}
