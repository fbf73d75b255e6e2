using System.Reflection;

namespace Lumavale.UI;

/// <summary>
/// A record of the bus, and the sound that it plays:
/// <code>&lt;AudioEventItem TypeName="TileMatchEvent" MiddlewareEvent="sound/board/match" Parameters="Step = CurrentMatchStreak"/&gt;</code>
/// When many equal records come in one frame, only the first few are heard.
/// </summary>
public sealed class AudioEventItem
{
    /// <summary>Number of equal records that are heard in one frame.</summary>
    const int MaxCount = 2;

    /// <summary>Number of records whose parameter values are cached. After that, the cache begins anew.</summary>
    const int MostCached = 1000;

    readonly Dictionary<int, int> eventFireCounts = [];
    readonly Dictionary<int, object?[]> cachedParameters = [];
    int eventFireFrame = -1;
    double pauseEnd;
    MemberInfo?[] fields = [];

    /// <summary>The simple name of the record's type.</summary>
    public required string TypeName;
    public required SoundEvent MiddlewareEvent;
    public List<Parameter> Parameters = [];

    /// <summary>Seconds after a sound in which further records are silent. It is for records that come by the dozen.</summary>
    public float Pause;

    internal Type? CachedType { get; private set; }

    /// <summary>
    /// Sets a parameter of the sound. "Step = CurrentMatchStreak" takes the value from that field of the record, "global Mood = Feeling" sets a parameter that
    /// all sounds share, and "Size is Huge" always sets the same label.
    /// </summary>
    public sealed class Parameter
    {
        public required string MiddlewareParameterName;
        public string ParameterFieldName = "";
        public string Label = "";
        public bool IsGlobalMiddlewareParameter;

        public static Parameter Parse(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries) switch
        {
            [var name, "=", var field] => new Parameter { MiddlewareParameterName = name, ParameterFieldName = field },
            ["global", var name, "=", var field] => new Parameter
            {
                MiddlewareParameterName = name,
                ParameterFieldName = field,
                IsGlobalMiddlewareParameter = true,
            },
            [var name, "is", var label] => new Parameter { MiddlewareParameterName = name, Label = label },
            _ => throw new FormatException($"\"{text}\" sets no parameter"),
        };
    }

    /// <summary>Finds the record's type and its fields; false when there is no such record.</summary>
    internal bool Resolve()
    {
        CachedType = GameTypes.Find(TypeName) is { IsValueType: true } type ? type : null;
        fields = [.. Parameters.Select(parameter => CachedType == null ? null : FindField(CachedType, parameter.ParameterFieldName))];
        return CachedType != null;
    }

    internal void Play(object record)
    {
        int key = record.GetHashCode();
        if (Time.UnscaledNow < pauseEnd || !TakeTurn(key)) return;
        if (Pause > 0) pauseEnd = Time.UnscaledNow + Pause;
        var instance = Sounds.Create(MiddlewareEvent);
        if (Parameters.Count > 0) SetParameters(instance, ValuesOf(key, record));
        instance.Start();
        instance.Release();
    }

    bool TakeTurn(int key)
    {
        if (eventFireFrame != Time.Frame) eventFireCounts.Clear();
        eventFireFrame = Time.Frame;
        int count = eventFireCounts.GetValueOrDefault(key);
        if (count >= MaxCount) return false;
        eventFireCounts[key] = count + 1;
        return true;
    }

    /// <summary>The parameters' values for a record. They are cached by the record's hash code.</summary>
    object?[] ValuesOf(int key, object record)
    {
        if (cachedParameters.TryGetValue(key, out object?[]? values)) return values;
        if (cachedParameters.Count >= MostCached) cachedParameters.Clear();
        values = new object?[fields.Length];
        for (int i = 0; i < values.Length; i++)
        {
            values[i] = fields[i] switch
            {
                FieldInfo field => field.GetValue(record),
                PropertyInfo property => property.GetValue(record),
                _ => Parameters[i].Label is { Length: > 0 } label ? label : null,
            };
            if (values[i] == null && fields[i] == null)
                EngineLog.Error($"Failed to find parameter field {Parameters[i].ParameterFieldName} on event type {TypeName}");
        }
        cachedParameters[key] = values;
        return values;
    }

    void SetParameters(SoundInstance instance, object?[] values)
    {
        for (int i = 0; i < values.Length; i++)
        {
            if (values[i] == null) continue;
            var parameter = Parameters[i];
            string name = parameter.MiddlewareParameterName;
            SoundResult result;
            if (values[i] is string label) result = parameter.IsGlobalMiddlewareParameter ? Sounds.Set(name, label) : instance.Set(name, label);
            else if (NumberOf(values[i]!) is { } number) result = parameter.IsGlobalMiddlewareParameter ? Sounds.Set(name, number) : instance.Set(name, number);
            else
            {
                EngineLog.Error($"{values[i]!.GetType().Name} is not a valid type for a sound parameter ({TypeName})");
                continue;
            }
            if (result != SoundResult.Ok) EngineLog.Error($"Setting the sound parameter {name} for {TypeName} failed: {result}");
        }
    }

    static float? NumberOf(object value) => value switch
    {
        int number => number,
        bool isOn => isOn ? 1 : 0,
        Enum choice => Convert.ToInt32(choice),
        float number => number,
        _ => null,
    };

    static MemberInfo? FindField(Type type, string name)
    {
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public;
        return type.GetField(name, own) ?? (MemberInfo?)type.GetProperty(name, own);
    }
}
