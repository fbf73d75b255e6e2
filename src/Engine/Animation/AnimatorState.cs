namespace Lumavale.Engine;

/// <summary>
/// A state of an <see cref="Animator"/>: what moves in it, and what it calls on the way. It holds its last look until another state begins.
/// </summary>
public sealed class AnimatorState
{
    float? length;

    public required string Name { get; set; }

    /// <summary>
    /// The state begins when this condition starts to hold, whichever state runs, and resets the triggers in it. It begins again only after the condition has
    /// ceased to hold. Where several states could begin, the first in the file does.
    /// </summary>
    public AnimatorCondition? When { get; set; }

    /// <summary>Names of the states that <see cref="When"/> may interrupt; empty for all.</summary>
    public string[] From { get; set; } = [];

    /// <summary>Name of the state that follows at the end; null to hold the last look.</summary>
    public string? Then { get; set; }

    /// <summary>Seconds; unless set, the time until the last step ends.</summary>
    public float Length { get => length ??= Steps.Select(s => s.At + s.Length).DefaultIfEmpty().Max(); set => length = value; }

    public bool Loops { get; set; }

    /// <summary>True when other states have to wait for the end of this one.</summary>
    public bool PlaysOut { get; set; }

    /// <summary>True to begin by undoing what earlier states have changed.</summary>
    public bool FromRest { get; set; }

    /// <summary>True for a loop that begins at a random moment, so that equal objects side by side don't move as one.</summary>
    public bool RandomStart { get; set; }

    [Items]
    public List<AnimatorStep> Steps { get; set; } = [];

    public int Hash
    {
        get
        {
            if (field == 0) field = Animator.Hash(Name);
            return field;
        }
    }

    /// <summary>False while <see cref="When"/> must cease to hold before it can begin the state.</summary>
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
