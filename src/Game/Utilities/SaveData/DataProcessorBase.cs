namespace Lumavale.Utilities;

/// <summary>Changes the bytes of a save profile on their way to the file, and back. What it can't undo is an <see cref="InvalidDataException"/>.</summary>
[NotPatchable]
public abstract class DataProcessorBase
{
    public abstract byte[] SaveData(byte[] data);

    public abstract byte[] LoadData(byte[] data);
}
