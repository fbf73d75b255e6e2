namespace Lumavale.Async;

/// <summary>
/// Ids for requests to the backend, which carries out each id only once, however often it comes. An attempt whose answer was lost may have been carried
/// out. So all attempts of a call use the same ids, and nothing is granted or paid for twice.
/// </summary>
public static class RequestIds
{
    static readonly AsyncLocal<Attempt?> current = new();

    /// <summary>True when the ids of this attempt may have been sent before. An answer can then be as old as the first attempt.</summary>
    public static bool IsRepetition => current.Value is { IsRepetition: true };

    /// <summary>The id to send. Outside a call that is repeated, it is always a new one.</summary>
    /// <param name="request">What is asked for, such as the name of the server's function: an id never stands for two different things.</param>
    public static string Next(string request) => current.Value?.Next(request) ?? Guid.NewGuid().ToString("N");

    /// <summary>Makes a call whose request ids all follow from <paramref name="id"/>, so that it can be repeated even in a later run.</summary>
    /// <param name="isRepetition">True when the call has been made before.</param>
    public static async Task Under(string id, Func<Task> call, bool isRepetition = false)
    {
        current.Value = new Attempt(id, isRepetition);
        await call();
    }

    /// <summary>Makes a call whose attempts all use the same ids.</summary>
    internal static Func<Task<T>> Keep<T>(Func<Task<T>> call)
    {
        string id = Next("call");
        bool isRepetition = IsRepetition;
        return async () =>
        {
            current.Value = new Attempt(id, isRepetition);
            isRepetition = true;
            return await call();
        };
    }

    /// <summary>One attempt of a call. It counts requests of the same name from 1, so that they get the same ids in each attempt.</summary>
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
