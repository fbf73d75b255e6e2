namespace Lumavale.Async;

/// <summary>
/// Ids for what is asked of the backend, which carries out each id once, however often it comes. An attempt whose answer was lost may have
/// been carried out; so all attempts of one guarded call ask with the same ids, and nothing is granted or paid for twice.
/// </summary>
public static class RequestIds
{
    static readonly AsyncLocal<Attempt?> current = new();

    /// <summary>The ids of this attempt may have been sent before; an answer can then be as old as the first attempt.</summary>
    public static bool IsRepetition => current.Value is { IsRepetition: true };

    /// <summary>The id to send. Outside of calls that are repeated it is always a new one.</summary>
    /// <param name="request">What is asked for, such as the name of the server's function: an id never stands for two different things.</param>
    public static string Next(string request) => current.Value?.Next(request) ?? Guid.NewGuid().ToString("N");

    /// <summary>Makes a call whose ids all follow from this one, so that it can be repeated even in a later run. Without an id it is any call.</summary>
    /// <param name="isRepetition">It has been made before.</param>
    public static async Task Under(string? id, Func<Task> call, bool isRepetition = false)
    {
        if (id != null) current.Value = new Attempt(id, isRepetition);
        await call();
    }

    /// <summary>Makes a call of which all attempts ask with the same ids.</summary>
    internal static Func<Task<T>> Keep<T>(Func<Task<T>> call)
    {
        var (id, isRepetition) = (Next("call"), IsRepetition);
        return async () =>
        {
            current.Value = new Attempt(id, isRepetition);
            isRepetition = true;
            return await call();
        };
    }

    /// <summary>Counts alike requests anew in each attempt.</summary>
    sealed class Attempt(string call, bool isRepetition)
    {
        readonly Dictionary<string, int> counts = [];

        public bool IsRepetition => isRepetition;

        public string Next(string request)
        {
            counts.AddOrAddToValue(request, 1);
            return $"{call}/{request}/{counts[request]}";
        }
    }
}
