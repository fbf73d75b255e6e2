namespace Lumavale.Utilities;

/// <summary>Writes a profile as bytes, and fills one from them. Both return false when they can't.</summary>
public interface IProfileSerialiser
{
    bool SerialiseProfile(Stream output, DataProfile toSerialise);

    bool DeserialiseProfile(Stream input, DataProfile toFill);
}
