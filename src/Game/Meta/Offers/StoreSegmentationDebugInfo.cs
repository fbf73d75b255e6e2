namespace Lumavale.Meta;

/// <summary>Prices in cents for a developer's pretended purchases of packs that the catalogue lacks.</summary>
public sealed class StoreSegmentationDebugInfo : Asset
{
    public Dictionary<string, float> PackPrices = [];

    public float GetDebugPriceForBack(string packID)
    {
        if (PackPrices.TryGetValue(packID, out float price)) return price;
        EngineLog.Error("Could not find debug price for pack. Adding 0 to total amount spent on player account");
        return 0;
    }
}
