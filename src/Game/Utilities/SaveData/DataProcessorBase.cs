namespace Lumavale.Utilities;

/// <summary>
/// Changes the bytes of a save profile on their way to the file, and back. <see cref="LoadData"/> throws an <see cref="InvalidDataException"/> for bytes
/// that it can't read.
/// </summary>
[NotPatchable]
public abstract class DataProcessorBase
{
    public abstract byte[] SaveData(byte[] data);

    public abstract byte[] LoadData(byte[] data);
}
