using System.Reflection;

namespace Lumavale.Engine;

/// <summary>
/// Names the states and parameters that code needs. On a field, the animator that the field refers to must have them; on a component, the first animator at or
/// below its object. <see cref="AnimatorCheck"/> checks every template for them.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Field | AttributeTargets.Property, AllowMultiple = true)]
public sealed class NeedsAnimatorAttribute : Attribute
{
    public string[] States { get; init; } = [];
    public string[] Parameters { get; init; } = [];
}

/// <summary>Marks a method that code waits for: an animator of its template has to call it.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CalledByAnimationAttribute : Attribute;

/// <summary>
/// Finds what would make a template's animations fail, or let code wait for ever: states, parameters and fields that don't exist, and calls that no animator
/// makes.
/// </summary>
public static class AnimatorCheck
{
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
            foreach (string problem in problems) yield return $"{component}: {problem}";
        }
    }

    static IEnumerable<string> FindProblems(Animator animator)
    {
        foreach (var state in animator.States)
        {
            foreach (string name in state.From.Append(state.Then).OfType<string>())
                if (!animator.States.Exists(s => s.Name == name)) yield return $"{state} names a state \"{name}\", which doesn't exist";
            foreach (var step in state.Steps)
            {
                if (step.At > state.Length) yield return $"{state} ends after {state.Length} s, before its {step.GetType().Name} at {step.At}";
                foreach (string problem in step.FindProblems(animator)) yield return $"{state}: {problem}";
            }
        }
    }

    /// <summary>What <see cref="NeedsAnimatorAttribute"/> on a class or member asks for and this animator lacks.</summary>
    public static IEnumerable<string> FindMissing(MemberInfo declares, Animator? animator)
    {
        foreach (var needs in declares.GetCustomAttributes<NeedsAnimatorAttribute>())
        {
            if (animator == null) yield return $"{declares.Name} wants an animator";
            else
            {
                foreach (string state in needs.States)
                    if (!animator.States.Exists(s => s.Name == state)) yield return $"{animator} has no state \"{state}\"";
                foreach (string parameter in needs.Parameters)
                    if (!animator.States.Exists(s => s.When?.Parameters.Contains(parameter) == true))
                        yield return $"{animator} has no parameter \"{parameter}\"";
            }
        }
    }

    static bool Calls(Animator animator, Component target, string method) =>
        animator.States.Exists(s => s.Steps.OfType<CallStep>().Any(c => c.Do.Calls.Exists(call => call.Target == target && call.Method == method)));
}
