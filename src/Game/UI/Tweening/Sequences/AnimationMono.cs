namespace Lumavale.UI;

/// <summary>What happens to one object at one moment of a <see cref="SequenceMono"/>: moves, turns, fades, sounds, all begun together.</summary>
public sealed class AnimationMono : Component
{
    [Items]
    public List<AnimationProperty> AnimationPropertyList { get; set; } = [];

    public float MaxDuration => AnimationPropertyList.Select(property => property.Duration).DefaultIfEmpty().Max();

    protected override void OnDestroy()
    {
        foreach (var property in AnimationPropertyList) property.OnDestroy();
    }
}
