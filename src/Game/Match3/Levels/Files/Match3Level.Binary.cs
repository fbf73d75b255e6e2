namespace Lumavale.Match3;

// Reading and writing a level as a file of its own, outside the packaged content.
public sealed partial class Match3Level
{
    public const int BinaryLevelVersion = 5;

    /// <summary>
    /// Reads a level file into this level and loads the assets that it names. The file is not trusted: whatever is wrong with it ends in an
    /// error that says so, and then nothing stays loaded.
    /// </summary>
    public Task LoadBinaryLevel(byte[] bytes) => throw new NotImplementedException();

    public byte[] SaveBinaryLevel() => throw new NotImplementedException();

    public void UnloadBinaryLoadedCatalogAssets() => throw new NotImplementedException();
}
