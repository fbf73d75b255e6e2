namespace Lumavale.UI;

/// <summary>One step of a <see cref="SequenceMono"/> for one object: movements, rotations, fades and sounds that begin together.</summary>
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
