namespace Lumavale.Engine;

/// <summary>
/// The condition for a state to begin. It names parameters that must be set ("Tapped") or compares numbers ("Health = 2", "Streak >= 3"). Commas join
/// several, which must all hold; "!" in front negates one.
/// </summary>
public readonly struct AnimatorCondition
{
    static readonly string[] operators = [">=", "!=", ">", "="];

    readonly Term[] terms;

    AnimatorCondition(Term[] terms) => this.terms = terms;

    public IEnumerable<string> Parameters => terms.Select(t => t.Name);

    /// <param name="animator">Null to test the condition as if no parameter had been set.</param>
    internal bool Holds(Animator? animator)
    {
        foreach (var term in terms)
            if (!term.Holds(animator?.GetFloat(term.Hash) ?? 0)) return false;
        return true;
    }

    /// <summary>Resets the triggers that the condition names; true when one was set.</summary>
    internal bool TakeTriggers(Animator animator)
    {
        bool taken = false;
        foreach (var term in terms) taken |= animator.ResetTrigger(term.Hash);
        return taken;
    }

    internal bool HasTrigger(Animator animator) => Array.Exists(terms, t => animator.IsPending(t.Hash));

    public static AnimatorCondition Parse(string text) =>
        new([.. text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Select(ParseTerm)]);

    static Term ParseTerm(string text)
    {
        bool isNegated = text.StartsWith('!');
        if (isNegated) text = text[1..].Trim();
        foreach (string op in operators)
        {
            int at = text.IndexOf(op, StringComparison.Ordinal);
            if (at > 0) return new Term(text[..at].Trim(), op, NumberText.Read(text.AsSpan(at + op.Length)), isNegated);
        }
        return new Term(text, "!=", 0, isNegated);
    }

    sealed record Term(string Name, string Operator, float Value, bool IsNegated)
    {
        public int Hash { get; } = Animator.Hash(Name);

        public bool Holds(float value)
        {
            bool isTrue = Operator switch
            {
                ">=" => value >= Value,
                ">" => value > Value,
                "=" => value == Value,
                _ => value != Value,
            };
            return isTrue != IsNegated;
        }
    }
}
