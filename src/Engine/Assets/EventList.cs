using System.Globalization;
using System.Reflection;

namespace Lumavale.Engine;

/// <summary>
/// What happens when a component reports something. Authored calls run first, then listeners added by code, each in order;
/// who joins or leaves meanwhile counts from the next time.
/// An author writes "#Panel.Close", "#Sound.Play(pop)", several separated by semicolons: a public method of any component of that object.
/// </summary>
[NotPatchable]
public sealed class EventList
{
    Action? listeners;

    public List<EventCall> Calls { get; set; } = [];

    public bool IsEmpty => Calls.Count == 0 && listeners == null;

    public void Add(Action listener) => listeners += listener;

    public void Remove(Action listener) => listeners -= listener;

    public void Invoke()
    {
        for (int i = 0; i < Calls.Count; i++) Calls[i].Invoke();
        listeners?.Invoke();
    }

    /// <param name="guess">Asked with a problem, the name that nobody has, and those that there are.</param>
    internal static EventList Parse(string text, Func<string, SceneObject> find, Func<string, string, IEnumerable<string>, string> guess)
    {
        var list = new EventList();
        foreach (var call in text.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            int open = call.IndexOf('(');
            int dot = call.LastIndexOf('.', open < 0 ? call.Length - 1 : open);
            string method = (open < 0 ? call : call[..open])[(dot + 1)..];
            string? argument = open < 0 ? null : call[(open + 1)..].TrimEnd(')');
            var target = find(dot < 0 ? "#" : call[..dot]);
            if (dot < 0 || FindOwner() is not { } owner)
            {
                string problem = dot < 0 ? $"\"{call}\" names no method" : $"No component of {target.Name} has a method {method}{(argument == null ? "" : $" that takes \"{argument}\"")}";
                method = guess(problem, method.TrimStart('#'),
                    target.Components.SelectMany(c => c.GetType().GetMethods()).Select(m => m.Name).Where(name => target.Components.Any(c => EventCall.FindMethod(c.GetType(), name, argument) != null)));
                owner = FindOwner()!;
            }
            if (argument != null && NamesFor(owner, method, argument).ToArray() is var names && !names.Contains(argument) && Spelling.FindMeant(argument, names) != null)
                argument = guess($"There is no \"{argument}\"", argument, names);
            list.Calls.Add(new EventCall { Target = owner, Method = method, Argument = argument });

            Component? FindOwner() => target.Components.FirstOrDefault(c => EventCall.FindMethod(c.GetType(), method, argument) != null);
        }
        return list;
    }

    /// <summary>What a call probably hands over. Another text is right as well: a template that uses this one may add the state that waits for it.</summary>
    static IEnumerable<string> NamesFor(Component owner, string method, string argument) =>
        owner is Animator animator && method == nameof(Animator.SetTrigger) ? animator.Parameters
        : EventCall.FindMethod(owner.GetType(), method, argument)!.GetParameters()[0].GetCustomAttribute<NamesAttribute>() is { } names ? TextValue.ConstantsOf(names.Kind) : [];
}

/// <summary>A public method of a component, called by name with no argument or one.</summary>
[NotPatchable]
public sealed class EventCall
{
    Action? action;

    public required Component Target { get; set; }
    public required string Method { get; set; }
    public string? Argument { get; set; }

    public void Invoke()
    {
        if (Target.Exists()) (action ??= Bind(Target, Method, Argument))();
    }

    static Action Bind(Component target, string name, string? argument)
    {
        var method = FindMethod(target.GetType(), name, argument) ?? throw new MissingMethodException(target.GetType().Name, name);
        if (argument == null && method.ReturnType == typeof(void)) return method.CreateDelegate<Action>(target);
        object?[] arguments = argument == null ? [] : [TextValue.Read(argument, method.GetParameters()[0].ParameterType)];
        return () =>
        {
            if (method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, arguments, CultureInfo.InvariantCulture) is Task task) task.Forget(name);
        };
    }

    /// <summary>Of several with the same name, the first one whose parameter can have this value.</summary>
    internal static MethodInfo? FindMethod(Type type, string name, string? argument) =>
        Array.Find(type.GetMethods(BindingFlags.Instance | BindingFlags.Public), m => m.Name == name && m.GetParameters() switch
        {
            [] => argument == null,
            [var parameter] => argument != null && CanRead(argument, parameter.ParameterType),
            _ => false,
        });

    static bool CanRead(string text, Type type)
    {
        try
        {
            TextValue.Read(text, type);
            return true;
        }
        catch (FormatException) { return false; }
    }
}
