using System.Text.Json;

namespace Lumavale.Outside.Forms;

/// <summary>Keeps what a player would send to a web form as a line of JSON in the data folder.</summary>
public static class LocalForms
{
    public static string File => DataFolder.File("forms.jsonl");

    /// <summary>False when it could not be stored.</summary>
    public static Task<bool> Submit(string form, IReadOnlyDictionary<string, string> fields) => OutsideWorld.Call($"Forms.{form}", () =>
    {
        try { System.IO.File.AppendAllLines(File, [JsonSerializer.Serialize(new { time = OutsideWorld.UtcNow, form, fields })]); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { return Task.FromResult(false); }
        return Task.FromResult(true);
    }, _ => false, Web.Patience);
}
