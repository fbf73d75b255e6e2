using System.Reflection;
using System.Text;

namespace Lumavale.Engine;

/// <summary>
/// Names what code asks of an animator: on a field, of the animator that it refers to; on a component, of the first one at or below its object.
/// <see cref="AnimatorCheck"/> holds every template to it.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Field | AttributeTargets.Property, AllowMultiple = true)]
public sealed class NeedsAnimatorAttribute : Attribute
{
    public string[] States { get; init; } = [];
    public string[] Parameters { get; init; } = [];
}

/// <summary>Marks a method that somebody waits for: an animator of its template has to call it.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CalledByAnimationAttribute : Attribute;

/// <summary>Finds in a template what would make an animation wait or fail for ever: names of states, parameters and fields that nobody has, calls that never come.</summary>
public static class AnimatorCheck
{
    /// <summary>
    /// Logs each state that never begins, since no code sets what it waits for. Looks through the texts of files on whatever thread it is called, and leaves
    /// little garbage behind: a game is being played meanwhile.
    /// </summary>
    internal static void TellUnsetParameters(IEnumerable<KeyValuePair<string, byte[]>> files)
    {
        var unset = new Dictionary<string, ContentException>();
        foreach (var (file, bytes) in files)
        {
            for (int at = 0; bytes.AsSpan(at).IndexOf(" When=\""u8) is >= 0 and var next;)
            {
                at += next + " When=\""u8.Length;
                if (!bytes.AsSpan(Math.Max(0, bytes.AsSpan(0, at).LastIndexOf((byte)'<'))).StartsWith("<State "u8)) continue;
                string condition = Encoding.UTF8.GetString(bytes.AsSpan(at, Math.Max(0, bytes.AsSpan(at).IndexOf((byte)'"'))));
                foreach (string parameter in ParametersOf(condition))
                    if (!unset.ContainsKey(parameter)) unset[parameter] = new ContentException($"{file}({bytes.AsSpan(0, at).Count((byte)'\n') + 1})", $"When: Nothing sets {parameter}");
            }
        }
        foreach (string text in TypeTable.Assemblies.SelectMany(TypeTable.TextsIn)) unset.Remove(text);
        foreach (var slip in unset.Values) Assets.Report(slip);
    }

    static IEnumerable<string> ParametersOf(string condition)
    {
        try { return AnimatorCondition.Parse(condition).Parameters; }
        catch (FormatException) { return []; } // told when the file is read
    }

    public static IEnumerable<string> FindProblems(SceneObject template)
    {
        var animators = template.GetAllBelow<Animator>(includeInactive: true);
        foreach (var component in template.GetAllBelow<Component>(includeInactive: true))
        {
            var type = component.GetType();
            var problems = component is Animator animator ? FindProblems(animator) : [];
            problems = problems.Concat(FindMissing(type, component.Object.GetBelow<Animator>(includeInactive: true)));
            foreach (var member in TypeTable.Members(type))
                if (member.Type == typeof(Animator)) problems = problems.Concat(FindMissing(member.Info, (Animator?)member.Get(component)));
            foreach (var method in type.GetMethods())
                if (method.IsDefined(typeof(CalledByAnimationAttribute)) && !animators.Exists(a => Calls(a, component, method.Name)))
                    problems = problems.Append($"No animator calls {method.Name}");
            foreach (var problem in problems) yield return $"{component}: {problem}";
        }
    }

    static IEnumerable<string> FindProblems(Animator animator)
    {
        foreach (var state in animator.States)
        {
            foreach (var step in state.Steps)
            {
                if (step.At > state.Length) yield return $"{state} ends after {state.Length} s, before its {step.GetType().Name} at {step.At}";
                foreach (var problem in step.FindProblems(animator)) yield return $"{state}: {problem}";
            }
        }
    }

    /// <summary>What a class or member that is marked with <see cref="NeedsAnimatorAttribute"/> would miss in this animator.</summary>
    public static IEnumerable<string> FindMissing(MemberInfo declares, Animator? animator)
    {
        foreach (var needs in declares.GetCustomAttributes<NeedsAnimatorAttribute>())
        {
            if (animator == null) yield return $"{declares.Name} wants an animator";
            else
            {
                foreach (var state in needs.States)
                    if (!animator.States.Exists(s => s.Name == state)) yield return $"{animator} has no state \"{state}\"";
                foreach (var parameter in needs.Parameters)
                    if (!animator.States.Exists(s => s.When?.Parameters.Contains(parameter) == true)) yield return $"{animator} has no parameter \"{parameter}\"";
            }
        }
    }

    static bool Calls(Animator animator, Component target, string method) =>
        animator.States.Exists(s => s.Steps.OfType<CallStep>().Any(c => c.Do.Calls.Exists(call => call.Target == target && call.Method == method)));
}
