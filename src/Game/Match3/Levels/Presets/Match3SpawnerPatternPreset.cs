namespace Lumavale.Match3;

/// <summary>A named list of spawn steps for pattern spawners.</summary>
public sealed class Match3SpawnerPatternPreset : Asset, IMatch3BinarySerializable
{
    public string PresetName { get; set; } = "";

    public List<SpawnerPatternItem> PatternItems { get; set; } = [];

    public int SettingsHash => throw new NotImplementedException();

    public void Serialize(BinarySerializeData data, Stream stream) => throw new NotImplementedException();

    public void LoadFromMemoryStream(BinarySerializeData data, Stream stream) => throw new NotImplementedException();
}
