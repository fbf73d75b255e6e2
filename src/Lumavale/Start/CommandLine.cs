using System.Reflection;
using Lumavale.Engine;
using Lumavale.Framework;

namespace Lumavale;

/// <summary>Finds everything marked with <see cref="OptionAttribute"/> and gives it what the player wrote after the program's name.</summary>
static class CommandLine
{
    static readonly List<Func<Task>> calls = [];

    /// <summary>True when an option could not do what it was asked to. The program then ends with an exit code that says so.</summary>
    public static bool HasFailed { get; private set; }

    static IEnumerable<MemberInfo> Options => typeof(CommandLine).Assembly.GetTypes()
        .SelectMany(t => t.GetMembers(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
        .Where(m => m.IsDefined(typeof(OptionAttribute))).OrderBy(NameOf, StringComparer.Ordinal);

    /// <summary>False when the program should not start: the reason, or the list of options, has been printed.</summary>
    public static bool Read(string[] arguments)
    {
        if (arguments.Contains("--help"))
        {
            try
            {
                foreach (var option in Options) Console.WriteLine($"{NameOf(option),-14} {option.GetCustomAttribute<OptionAttribute>()!.Help}");
            }
            catch (IOException error) { Fail($"--help: {error.Message}"); } // such as a full disk
            return false;
        }
        try
        {
            for (int i = 0; i < arguments.Length; i++)
            {
                var option = Options.FirstOrDefault(o => NameOf(o) == arguments[i])
                    ?? throw new FormatException("There is no such option; --help lists them all");
                string? value = null;
                if (TypeOf(option) is { } type && type != typeof(bool))
                {
                    i++;
                    value = arguments.ElementAtOrDefault(i) ?? throw new FormatException("It needs a value");
                }
                Apply(option, value);
            }
            return true;

            static void Apply(MemberInfo option, string? text)
            {
                object? value = text == null ? null : TextValue.Read(text, TypeOf(option)!);
                if (value is < 0) throw new FormatException("No option takes a number below 0");
                if (option is FieldInfo field) field.SetValue(null, value ?? true);
                else calls.Add(() => Follow($"{NameOf(option)} {text}", Call));

                Task? Call() => ((MethodInfo)option).Invoke(null, BindingFlags.DoNotWrapExceptions, null, value == null ? [] : [value], null) as Task;
            }
        }
        catch (FormatException error)
        {
            EngineLog.Error($"{string.Join(' ', arguments)}: {error.Message}");
            return false;
        }
    }

    /// <summary>Calls the methods that were named, in the order in which they were named. A method that fails, at once or later, ends the program.</summary>
    public static void Run()
    {
        foreach (var call in calls) call().Forget();
    }

    /// <summary>Tells what went wrong; the program goes on.</summary>
    public static void Fail(string why)
    {
        EngineLog.Error(why);
        HasFailed = true;
    }

    /// <summary>Completes when the game has started.</summary>
    public static Task GameStart()
    {
        var start = new TaskCompletionSource();
        EventManager.Listen<GameStartupCompleteEvent>(() => start.TrySetResult());
        return start.Task;
    }

    static async Task Follow(string option, Func<Task?> call)
    {
        try { await (call() ?? Task.CompletedTask); }
        catch (Exception error)
        {
            Fail($"{option}: {error.Message}");
            EngineLog.Info($"{error}");
            App.Quit();
        }
    }

    static Type? TypeOf(MemberInfo option) =>
        option is FieldInfo field ? field.FieldType : ((MethodInfo)option).GetParameters().SingleOrDefault()?.ParameterType;

    static string NameOf(MemberInfo option) => "--" + string.Concat(option.Name.Select((c, i) =>
        (i > 0 && char.IsUpper(c) && char.IsLower(option.Name[i - 1]) ? "-" : "") + char.ToLowerInvariant(c)));
}
