namespace Lumavale.Outside.Embedded;

/// <summary>The invented players of the endless board.</summary>
public sealed class EndlessRivals
{
    /// <summary>Each week some of them take part.</summary>
    public string[] Names = [];

    public int Count;

    /// <summary>About what the best has at the end of the week; each of the others has <see cref="Falloff"/> times the one before.</summary>
    public int BestScore;

    public float Falloff;

    /// <summary>They choose among the first so many of the game's characters and frames.</summary>
    public int Characters = 1, Frames = 1;
}
