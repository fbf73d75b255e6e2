using System.Data;
using System.Diagnostics.CodeAnalysis;

namespace Lumavale.Utilities;

/// <summary>
/// An expression with variables in braces: "{hp} &gt; 3 AND {shielded -b}". A variable without a value is 0, or false when it is marked with "-b". The
/// expression is calculated again only when a value has changed.
/// </summary>
public sealed class BASICStatement(string? statement = null)
{
    static readonly DataTable engine = new();

    readonly List<StatementVariable> variables = [];
    string template = "";
    object? result;
    bool isParsed, isValid;

    public string Statement
    {
        get;
        set => (field, isParsed) = (value ?? "", false);
    } = statement ?? "";

    /// <summary>True when the text is empty, or can be read and gives a result for the default values.</summary>
    public bool IsValid
    {
        get
        {
            if (!isParsed)
            {
                result = null;
                isValid = Parse() && (template == "" || Compute(variables.Select(variable => variable.Default)) != null);
                isParsed = true;
            }
            return isValid;
        }
    }

    /// <param name="variableFill">Gives the value of a variable, or null for its default.</param>
    public bool Evaluate([NotNullWhen(true)] out object? value, Func<string, object?>? variableFill = null)
    {
        value = null;
        if (!IsValid) return false;
        bool hasChanged = false;
        foreach (var variable in variables)
        {
            object current = variableFill?.Invoke(variable.Name) ?? variable.Default;
            hasChanged |= !current.Equals(variable.Value);
            variable.Value = current;
        }
        if (hasChanged || result == null) result = Compute(variables.Select(variable => variable.Value!));
        value = result;
        return value != null;
    }

    /// <summary>False also when the result is of another type.</summary>
    public bool Evaluate<T>([MaybeNullWhen(false)] out T value, Func<string, object?>? variableFill = null)
    {
        bool fits = Evaluate(out object? any, variableFill) && any is T;
        value = fits ? (T)any! : default;
        return fits;
    }

    public override string ToString() => Statement;

    bool Parse()
    {
        variables.Clear();
        template = "";
        string rest = Statement.Trim();
        int open = rest.IndexOf('{');
        while (open >= 0)
        {
            int close = rest.IndexOf('}', open);
            if (close < 0) return false;
            string[] words = rest[(open + 1)..close].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words is not [var name, .. var marks]) return false;
            template += $"{rest[..open]}{{{variables.Count}}}";
            variables.Add(new StatementVariable(name, marks is ["-b", ..] ? false : 0));
            rest = rest[(close + 1)..];
            open = rest.IndexOf('{');
        }
        template += rest;
        return true;
    }

    object? Compute(IEnumerable<object> values)
    {
        string text = template;
        foreach (var (index, value) in values.Index()) text = text.Replace($"{{{index}}}", FormattableString.Invariant($"{value}"));
        // "1 / 0" is no error: it gives infinity.
        try
        {
            object computed = engine.Compute(text, filter: null);
            return computed is DBNull ? null : computed;
        }
        catch (Exception error) when (error is DataException or ArithmeticException or FormatException) { return null; }
    }

    sealed record StatementVariable(string Name, object Default)
    {
        public object? Value { get; set; }
    }
}
