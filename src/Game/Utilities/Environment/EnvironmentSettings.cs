using System.ComponentModel;
using System.Text.Json;

namespace Lumavale.Utilities;

/// <summary>
/// The environment that the program was built for: its name, and a list of variables, such as keys and addresses. They are read from "environment.json"
/// beside the program. The deployment writes this file; the repository doesn't hold it.
/// </summary>
[NotPatchable]
public static class EnvironmentSettings
{
    static readonly JsonSerializerOptions options = new(JsonHelper.Options) { RespectRequiredConstructorParameters = true, RespectNullableAnnotations = true };
    static Dictionary<string, string>? data;

    /// <summary>Null until <see cref="EnsureInstance"/> has read the build file.</summary>
    public static string? Name { get; private set; }

    public static string BuildFile { get; set; } = Path.Combine(AppContext.BaseDirectory, "environment.json");

    public static bool HasVariable(string name) => EnsureInstance() && data!.ContainsKey(name);

    /// <summary>The variable's value; the fallback when there is none, or when it can't be read as a <typeparamref name="T"/>.</summary>
    public static T? GetVariable<T>(string name, T? fallback = default) => TryGetVariable<T>(name, out var value) ? value : fallback;

    public static bool TryGetVariable<T>(string name, out T? output, T? fallback = default)
    {
        output = fallback;
        if (!HasVariable(name)) return false;
        try
        {
            output = (T?)TypeDescriptor.GetConverter(typeof(T)).ConvertFromInvariantString(data![name]);
            return true;
        }
        catch (Exception error) when (error is ArgumentException or FormatException or NotSupportedException) { return false; }
    }

    /// <summary>The value of a variable that the program needs. Throws when it is missing.</summary>
    public static string Require(string name) =>
        GetVariable<string>(name) ?? throw new InvalidOperationException($"The deployment must set \"{name}\" in {BuildFile}");

    /// <summary>Reads the build file if that isn't done yet. False, with an error in the log, when it can't be read.</summary>
    public static bool EnsureInstance()
    {
        if (data != null) return true;
        if (!File.Exists(BuildFile))
        {
            EngineLog.Error("[EnvironmentSettings] Failed to find the build resource file");
            return false;
        }
        try
        {
            var description = JsonSerializer.Deserialize<BuildEnvironmentDescription>(File.ReadAllText(BuildFile), options)!;
            var values = new Dictionary<string, string>();
            foreach (var variable in description.variables)
            {
                if (values.ContainsKey(variable.key))
                    EngineLog.Warning($"[EnvironmentSettings] Duplicate variable value under the key '{variable.key}'. The last one counts");
                values[variable.key] = variable.value;
            }
            Name = description.name;
            data = values;
        }
        catch (Exception error) when (error is JsonException or IOException)
        {
            EngineLog.Error($"[EnvironmentSettings] Failed to parse the build resource file. ERROR: {error.Message}");
            return false;
        }
        EngineLog.Info($"[EnvironmentSettings] Initialised for environment '{Name}'");
        return true;
    }

    [BeforeFirstScene]
    static void Init() => (Name, data) = (null, null);

    sealed record BuildEnvironmentDescription(string name, List<BuildEnvironmentValue> variables);

    sealed record BuildEnvironmentValue(string key, string value);
}
