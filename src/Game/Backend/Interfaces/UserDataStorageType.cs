namespace Lumavale.Backend;

public enum UserDataStorageType
{
    /// <summary>The player's objects: small and fast.</summary>
    ObjectData,

    /// <summary>The player's keys and values. It has nothing to do with the documents of the title.</summary>
    TitleData,

    /// <summary>The player's files: large and slow.</summary>
    FileData,
}
