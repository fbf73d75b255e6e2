namespace Lumavale.Events;

/// <summary>The ladder and the look of one target.</summary>
public sealed class CascadeEventTypeStructure
{
    /// <summary>Its root is a <see cref="CascadeEventMatch3Points"/>.</summary>
    public required SceneObject gainPtsObject;
    public CascadeEventTargetType eventType;
    /// <summary>The lowest first.</summary>
    public List<CascadeEventRewardTier> rewards = [];
    public required Picture eventIcon;
    public required LocID currencyName, eventName;
}
