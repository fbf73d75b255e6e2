namespace Lumavale.Match3.View;

/// <summary>The parts of a birdhouse and the doves in it, which look around now and then. Lists are indexed by health, or by the number of the dove.</summary>
public sealed class Birdhouse_TemplateReferences : Component
{
    const int HealthWithWindowShadow = 3;
    static readonly int lookAround = Animator.Hash("LookAround");

    float lookAroundTimer;

    public required Sprite HouseRenderer { get; set; }

    public List<Picture> HouseSprites { get; set; } = [];

    /// <summary>Each is switched on at its health only: what the hit before has thrown off.</summary>
    public List<SceneObject> HealthMasks { get; set; } = [];

    public required SceneObject HouseWindowShadow { get; set; }

    /// <summary>The effect of coming to a health; the first one when the house breaks.</summary>
    public List<Match3PFXSpawner> PartSystems { get; set; } = [];

    /// <summary>Gone when the house breaks.</summary>
    public List<SceneObject> HideObjects { get; set; } = [];

    [NeedsAnimator(Parameters = ["Wobble", "Impact"])]
    public required Animator Animator { get; set; }

    public List<SceneObject> DoveObjects { get; set; } = [];

    public List<Animator> DoveAnimators { get; set; } = [];

    public float LookAroundChance { get; set; } = .2f;

    /// <summary>Seconds from one chance to the next.</summary>
    public float LookAroundCheckDelay { get; set; } = 1;

    /// <summary>Doves that have left and not landed.</summary>
    internal int FlyoutCount { get; set; }

    public void SetVisualHealth(int health)
    {
        for (var i = 0; i < HealthMasks.Count; i++) HealthMasks[i].SetActive(i == health);
        if (health > 0) PartSystems.ElementAtOrDefault(health)?.SpawnPFX();
        HouseWindowShadow.SetActive(health == HealthWithWindowShadow);
        HouseRenderer.Picture = HouseSprites.ElementAtOrDefault(health);
    }

    public void Hide()
    {
        foreach (var part in HideObjects) part.SetActive(false);
        PartSystems[0].SpawnPFX();
    }

    protected override void OnUpdate()
    {
        lookAroundTimer += Time.Delta;
        if (lookAroundTimer < LookAroundCheckDelay) return;
        lookAroundTimer = 0;
        foreach (var dove in DoveAnimators)
            if (Chance.Value <= LookAroundChance) dove.SetTrigger(lookAround);
    }
}
