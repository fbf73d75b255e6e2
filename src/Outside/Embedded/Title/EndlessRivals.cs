namespace Lumavale.Outside.Embedded;

/// <summary>The invented players of the endless board.</summary>
public sealed class EndlessRivals
{
    /// <summary>All names. Each week <see cref="Count"/> of the rivals take part.</summary>
    public string[] Names = [];

    public int Count;

    /// <summary>About the best rival's score at the end of the week. Each next rival has <see cref="Falloff"/> times the score of the one before.</summary>
    public int BestScore;

    public float Falloff;

    /// <summary>How many of the avatars' characters and frames the rivals use, counted from the first.</summary>
    public int Characters = 1, Frames = 1;
}
