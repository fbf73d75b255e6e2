namespace Lumavale.Match3;

/// <summary>A named set of parameters for one factory; an entry of a level may name it instead of writing its own.</summary>
public sealed class Match3ObstaclePreset : Asset, IMatch3BinarySerializable
{
    public string PresetName { get; set; } = "";

    public BaseFactory? RelatedFactory { get; set; }

    /// <summary>In the order in which the factory declares its parameters.</summary>
    public List<string> ParameterValues { get; set; } = [];

    public int SettingsHash => throw new NotImplementedException();

    public void Serialize(BinarySerializeData data, Stream stream) => throw new NotImplementedException();

    public void LoadFromMemoryStream(BinarySerializeData data, Stream stream) => throw new NotImplementedException();
}
