namespace Lumavale.Engine;

/// <summary>
/// A state of an <see cref="Animator"/>: what moves in it, and what it calls on the way. It holds its last look until another state begins.
/// </summary>
public sealed class AnimatorState
{
    float? length;

    public required string Name { get; set; }

    /// <summary>
    /// The state begins when this comes to hold, whatever runs; then not again before it has ceased to. Triggers are used up by it.
    /// Where several states could begin, the first in the file does.
    /// </summary>
    public AnimatorCondition? When { get; set; }

    /// <summary>Names of the only states that <see cref="When"/> may interrupt.</summary>
    public string[] From { get; set; } = [];

    /// <summary>The state that follows by itself at the end.</summary>
    public string? Then { get; set; }

    /// <summary>In seconds; as long as its longest step where none is given.</summary>
    public float Length { get => length ??= Steps.Select(s => s.At + s.Length).DefaultIfEmpty().Max(); set => length = value; }

    public bool Loops { get; set; }

    /// <summary>Other states wait until it has come to its end.</summary>
    public bool PlaysOut { get; set; }

    /// <summary>Forgets what earlier states have left changed.</summary>
    public bool FromRest { get; set; }

    /// <summary>Begins somewhere in its round, so that equal objects side by side don't move as one.</summary>
    public bool RandomStart { get; set; }

    [Items]
    public List<AnimatorStep> Steps { get; set; } = [];

    public int Hash => field != 0 ? field : field = Animator.Hash(Name);

    /// <summary>False while <see cref="When"/> holds for the reason that has already begun this state.</summary>
    internal bool IsArmed { get; set; }

    /// <summary>Calls the action each time the state passes this moment.</summary>
    public void Call(float time, Action action)
    {
        var call = new CallStep { At = time, Do = new EventList() };
        call.Do.Add(action);
        int index = Steps.FindIndex(s => s.At > time);
        Steps.Insert(index < 0 ? Steps.Count : index, call);
    }

    public override string ToString() => Name;
}
