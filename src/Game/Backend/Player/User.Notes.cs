namespace Lumavale.Backend;

// Notes about the player that only this machine keeps: mostly what they have been granted or told, and have not seen yet.
public sealed partial class User
{
    /// <summary>Empty when there is none.</summary>
    public string ReadNote(string name) => Preferences.GetString(KeyOf(name));

    /// <summary>Writes the note to the disk at once, because the game may be closed at any moment.</summary>
    public void WriteNote(string name, string text)
    {
        if (text == "") Preferences.Delete(KeyOf(name));
        else Preferences.Set(KeyOf(name), text);
        Preferences.Save();
    }

    string KeyOf(string note) => $"{note}_{UserData.UserMasterId}";
}
