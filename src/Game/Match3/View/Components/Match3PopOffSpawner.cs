namespace Lumavale.Match3.View;

/// <summary>Throws a sprite off the board: a copy flies, and the sprite itself is hidden.</summary>
public sealed class Match3PopOffSpawner : Component
{
    public required Sprite PopOffSprite { get; set; }

    /// <summary>True to throw the sprite also when this component's object is switched off.</summary>
    public bool PopOffOnDisable { get; set; }

    public void SpawnPopOff()
    {
        Service.TryGet<Match3EffectsService>()?.CreatePopoff(PopOffSprite).Forget(Name);
        PopOffSprite.Object.SetActive(false);
    }

    protected override void OnDisable()
    {
        if (PopOffOnDisable && PopOffSprite.Exists()) SpawnPopOff();
    }
}
