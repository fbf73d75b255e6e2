namespace Lumavale.Match3;

/// <summary>A named set of parameters for one factory; an entry of a level may name it instead of writing its own.</summary>
public sealed class Match3ObstaclePreset : Asset, IMatch3BinarySerializable
{
    public string PresetName { get; set; } = "";

    public BaseFactory? RelatedFactory { get; set; }

    /// <summary>The values in the order in which the factory declares its parameters.</summary>
    public List<string> ParameterValues { get; set; } = [];

    public int SettingsHash
    {
        get
        {
            unchecked
            {
                int hash = LayoutHash.Of(nameof(Match3ObstaclePreset)) * 31 + ParameterValues.Count;
                foreach (string value in ParameterValues) hash = hash * 31 + LayoutHash.Of(value);
                return hash;
            }
        }
    }

    public void Serialize(BinarySerializeData data, Stream stream)
    {
        if (RelatedFactory == null || ParameterValues.Count == 0)
            throw new InvalidOperationException($"The preset {PresetName} has no factory or no values and can't be written");
        data.WriteReference(stream, RelatedFactory);
        MemoryStreamHelper.WriteString(stream, string.Join('/', ParameterValues));
    }

    public void LoadFromMemoryStream(BinarySerializeData data, Stream stream)
    {
        RelatedFactory = data.ReadAssetReference<BaseFactory>(stream);
        ParameterValues = [.. MemoryStreamHelper.ReadString(stream).Split('/')];
    }
}
