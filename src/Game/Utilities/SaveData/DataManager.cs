namespace Lumavale.Utilities;

/// <summary>
/// Keeps save profiles, each under a name that is also its file's. A profile is loaded when it is first asked for; without a file it is a copy
/// of the default one for its class, or new. A save leaves the old file or the new one, whole, whatever happens meanwhile. A damaged file
/// is set aside, and the player is told.
/// </summary>
[AssetSingleton("framework/save-data", CreateDefaultAsset = true, DuplicateAsset = true)]
[NotPatchable]
public sealed class DataManager : AssetSingleton<DataManager>
{
    const string DefaultName = "default";

    static readonly LocID damagedText = "SaveProfileDamaged";
    static IProfileSerialiser serialiser = new JsonProfileSerialiser();

    readonly Dictionary<string, DataProfile> loadedProfiles = [];

    /// <summary>Profiles whose files are there but could not be opened.</summary>
    readonly HashSet<string> unread = [];

    /// <summary>Turns all profiles into bytes and back; null for JSON.</summary>
    public static IProfileSerialiser? ProfileSerialiser
    {
        set => serialiser = value ?? new JsonProfileSerialiser();
    }

    /// <summary>The folder of the files, inside the data folder.</summary>
    public string DataStorageSubDirectory { get; set; } = "SaveData";

    public string DataStorageExtension { get; set; } = "data";

    /// <summary>True to save all loaded profiles when the game ends.</summary>
    public bool SaveActiveOnDestroy { get; set; } = true;

    /// <summary>False to write nothing. Every save then counts as done.</summary>
    public bool ProcessProfileSaves { get; set; } = true;

    /// <summary>Steps between the file and the text. Loading runs them in this order, saving in the reverse one.</summary>
    public List<DataProcessorBase> Processors { get; set; } = [];

    /// <summary>What a player starts with, for each class of profile.</summary>
    public List<DataProfile> DefaultDataProfiles { get; set; } = [];

    /// <summary>For tests: used instead of the files.</summary>
    public List<DataProfile> DebugOverrideDataProfiles { get; set; } = [];

    public bool HasLoadedProfile(string name = DefaultName) => loadedProfiles.ContainsKey(name);

    public bool HasProfileData(string name = DefaultName) => HasLoadedProfile(name) || File.Exists(PathOf(name));

    public T GetProfile<T>(string name = DefaultName) where T : DataProfile, new()
    {
        if (!loadedProfiles.TryGetValue(name, out var profile))
        {
            profile = CopyFrom<T>(DebugOverrideDataProfiles) ?? Load<T>(name) ?? CopyFrom<T>(DefaultDataProfiles) ?? new T();
            profile.ProcessPostDeserialisation();
            profile.Name = name;
            profile.IsManaged = true;
            profile.OnSaveProfile += Save;
            loadedProfiles[name] = profile;
            if (loadedProfiles.Count == 1) App.Quitting += CloseAtEnd;
        }
        return profile as T ?? throw new InvalidCastException($"{this} is unable to load the profile '{profile}' as the type '{typeof(T).Name}'");
    }

    /// <summary>False, with an error in the log, when nothing was saved.</summary>
    public bool SaveProfile(string name = DefaultName)
    {
        if (!loadedProfiles.TryGetValue(name, out var profile))
            return Refuse($"is unable to save the profile '{name}' as there is no active profile with this name");
        if (!ProcessProfileSaves) return true;
        if (unread.Contains(name)) return Refuse($"is unable to save the profile '{name}' as that would overwrite a file that could not be read");
        try
        {
            profile.ProcessPreSerialisation();
            using var text = new MemoryStream();
            if (!serialiser.SerialiseProfile(text, profile))
                throw new InvalidDataException($"Unable to serialise the data '{profile}' via the serialiser interface '{serialiser}'");
            byte[] data = text.ToArray();
            for (int i = Processors.Count - 1; i >= 0; i--) data = Processors[i].SaveData(data);
            DataFolder.Write(PathOf(name), data);
            return true;
        }
        catch (Exception error)
        {
            return Refuse($"is unable to save the profile '{name}' as an error occurred. ERROR: {error}");
        }
    }

    /// <summary>Saves them all, even when one fails; true when none did.</summary>
    public bool SaveAllProfiles() => loadedProfiles.Keys.ToArray().Count(name => !SaveProfile(name)) == 0;

    /// <summary>A profile that can't be saved stays open.</summary>
    public bool CloseProfile(string name = DefaultName, bool saveBeforeClose = true)
    {
        if (!loadedProfiles.TryGetValue(name, out var profile))
            return Refuse($"is unable to close the profile '{name}' as there is no active profile with this name");
        if (saveBeforeClose && !SaveProfile(name)) return Refuse($"was unable to save the profile '{name}' while closing it. Profile was not closed");
        loadedProfiles.Remove(name);
        profile.OnSaveProfile -= Save;
        profile.IsManaged = false;
        unread.Remove(name);
        return true;
    }

    public bool CloseAllProfiles(bool saveBeforeClose = true) =>
        loadedProfiles.Keys.ToArray().Count(name => !CloseProfile(name, saveBeforeClose)) == 0;

    /// <summary>Deletes all files; what is loaded stays, and is saved again with the next save. False when there was none, or one is left.</summary>
    public bool DeleteProfileData()
    {
        string folder = DataFolder.File(DataStorageSubDirectory);
        string[] files = [];
        TryFiles($"list '{folder}'", () => files = Directory.Exists(folder) ? Directory.GetFiles(folder) : []);
        files = Array.FindAll(files, file => file.EndsWith($".{DataStorageExtension}", StringComparison.Ordinal));
        int undeleted = files.Count(file => !TryFiles($"delete the identified profile file '{file}'", () => File.Delete(file)));
        return files.Length > 0 && undeleted == 0;
    }

    bool Save(DataProfile profile) => SaveProfile(profile.Name);

    bool TryFiles(string what, Action work)
    {
        try
        {
            work();
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return Refuse($"is unable to {what}. ERROR: {error.Message}");
        }
    }

    bool Refuse(string why)
    {
        EngineLog.Error($"{this} {why}");
        return false;
    }

    void CloseAtEnd()
    {
        if (SaveActiveOnDestroy) CloseAllProfiles();
    }

    T? Load<T>(string name) where T : DataProfile, new()
    {
        string file = PathOf(name);
        if (!File.Exists(file)) return null;
        byte[] data = [];
        if (!TryFiles($"read '{file}'", () => data = File.ReadAllBytes(file)))
        {
            unread.Add(name);
            return null;
        }
        try
        {
            foreach (var processor in Processors) data = processor.LoadData(data);
            var profile = new T();
            return serialiser.DeserialiseProfile(new MemoryStream(data), profile) ? profile
                : throw new InvalidDataException($"Unable to deserialise data for profile of type '{typeof(T)}' via the serialiser interface '{serialiser}'");
        }
        catch (InvalidDataException error)
        {
            if (!TryFiles($"set '{file}' aside", () => DataFolder.SetAside(file, error.Message))) unread.Add(name);
            AsyncCall.ShowErrorPopup(damagedText).Forget("Telling about a damaged save profile");
            return null;
        }
        catch (Exception error)
        {
            // The file may be whole, and only the key to decrypt it missing.
            Refuse($"is unable to load the profile '{name}'. ERROR: {error}");
            unread.Add(name);
            return null;
        }
    }

    static T? CopyFrom<T>(List<DataProfile> profiles) where T : DataProfile =>
        profiles.Find(profile => profile.GetType() == typeof(T)) is T found ? found.Copy<T>() : null;

    string PathOf(string name) => DataFolder.File(Path.Combine(DataStorageSubDirectory, $"{name}.{DataStorageExtension}"));
}
