using Lumavale.LevelFlow;

namespace Lumavale.Match3;

/// <summary>
/// Charges each used booster exactly once. A spend is written down before it is sent, and sent again under the same id until the player's
/// record has answered it, if need be in a later run of the game.
/// </summary>
sealed class BoosterLedger(BaseMatch3API api)
{
    const string PrefsKey = "UnansweredBoosterSpends";

    // Each is its id and then the boosters, separated by blanks.
    readonly List<string> unanswered = [.. Preferences.GetString(PrefsKey).Split('\n', StringSplitOptions.RemoveEmptyEntries)];

    /// <summary>Spends that are under way.</summary>
    public int SendingCount { get; private set; }

    /// <summary>Never fails: an error is logged, and unless it is a refusal the spend stays in the book.</summary>
    public Task Charge(IEnumerable<string> boosterIds)
    {
        var spend = $"{Guid.NewGuid():N} {string.Join(' ', boosterIds)}";
        unanswered.Add(spend);
        Save();
        return Send(spend);
    }

    public async Task SendAgain()
    {
        if (SendingCount > 0) return; // the line is busy with them still
        foreach (var spend in unanswered.ToArray()) await Send(spend);
    }

    async Task Send(string spend)
    {
        var words = spend.Split(' ');
        SendingCount++;
        try
        {
            try { await api.ConsumeBoosters(words[1..], words[0]); }
            catch (InvalidOperationException refusal) { EngineLog.Exception(refusal, "Charging boosters"); }
            unanswered.Remove(spend);
            Save();
        }
        catch (Exception error)
        {
            EngineLog.Exception(error, "Charging boosters");
        }
        finally
        {
            SendingCount--;
        }
    }

    void Save()
    {
        Preferences.Set(PrefsKey, string.Join('\n', unanswered));
        Preferences.Save();
    }
}
