using System.Globalization;
using System.Reflection;

namespace Lumavale.Engine;

/// <summary>
/// The methods that run when a component reports something. Authored calls run first, then listeners added by code, each in order; a listener that is added
/// or removed meanwhile counts from the next time. An author writes "#Panel.Close" or "#Sound.Play(pop)": a public method of any component of that object.
/// Semicolons separate several.
/// </summary>
[NotPatchable]
public sealed class EventList
{
    Action? listeners;

    public List<EventCall> Calls { get; set; } = [];

    public void Add(Action listener) => listeners += listener;

    public void Remove(Action listener) => listeners -= listener;

    public void Invoke()
    {
        for (int i = 0; i < Calls.Count; i++) Calls[i].Invoke();
        listeners?.Invoke();
    }

    internal static EventList Parse(string text, Func<string, SceneObject> find)
    {
        var list = new EventList();
        foreach (string call in text.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            int open = call.IndexOf('(');
            int dot = call.LastIndexOf('.', open < 0 ? call.Length - 1 : open);
            if (dot < 0) throw new FormatException($"\"{call}\" names no method");
            string method = open < 0 ? call[(dot + 1)..] : call[(dot + 1)..open];
            string? argument = open < 0 ? null : call[(open + 1)..].TrimEnd(')');
            var target = find(call[..dot]);
            var owner = target.Components.FirstOrDefault(c => EventCall.FindMethod(c.GetType(), method, argument) != null)
                ?? throw new FormatException($"No component of {target.Name} has a method {method}{(argument == null ? "" : $" that takes \"{argument}\"")}");
            list.Calls.Add(new EventCall { Target = owner, Method = method, Argument = argument });
        }
        return list;
    }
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
        if (!Target.Exists()) return;
        action ??= Bind(Target, Method, Argument);
        action();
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

    /// <summary>The first method with this name that takes the argument; null stands for no argument.</summary>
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
