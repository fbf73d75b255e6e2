namespace Lumavale.Events;

/// <summary>The ladder and the look of one target.</summary>
public sealed class CascadeEventTypeStructure
{
    /// <summary>Template of the points shown on the board. Its root is a <see cref="CascadeEventMatch3Points"/>.</summary>
    public required SceneObject gainPtsObject;
    public CascadeEventTargetType eventType;
    /// <summary>The lowest tier first.</summary>
    public List<CascadeEventRewardTier> rewards = [];
    public required Picture eventIcon;
    public required LocID currencyName, eventName;
}
