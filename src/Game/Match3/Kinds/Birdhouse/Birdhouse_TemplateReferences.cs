namespace Lumavale.Match3.View;

/// <summary>
/// The parts of a birdhouse and the doves in it, which look around now and then. Lists for the house are indexed by its health, lists for the doves by
/// their number.
/// </summary>
public sealed class Birdhouse_TemplateReferences : Component
{
    const int HealthWithWindowShadow = 3;
    static readonly int lookAroundTrigger = Animator.Hash("LookAround");

    float lookAroundTimer;

    public required Sprite HouseRenderer { get; set; }

    public List<Picture> HouseSprites { get; set; } = [];

    /// <summary>Parts that hits throw off. Each is on only at the health that the hit has left.</summary>
    public List<SceneObject> HealthMasks { get; set; } = [];

    public required SceneObject HouseWindowShadow { get; set; }

    /// <summary>Effects that play when the house comes to their health; the first one plays when it breaks.</summary>
    public List<Match3PFXSpawner> PartSystems { get; set; } = [];

    /// <summary>Objects that are hidden when the house breaks.</summary>
    public List<SceneObject> HideObjects { get; set; } = [];

    [NeedsAnimator(Parameters = ["Wobble", "Impact"])]
    public required Animator Animator { get; set; }

    public List<SceneObject> DoveObjects { get; set; } = [];

    public List<Animator> DoveAnimators { get; set; } = [];

    public float LookAroundChance { get; set; } = .2f;

    /// <summary>Seconds between two checks of <see cref="LookAroundChance"/>.</summary>
    public float LookAroundCheckDelay { get; set; } = 1;

    /// <summary>Number of doves that have left the house and not landed yet.</summary>
    internal int FlyoutCount { get; set; }

    public void SetVisualHealth(int health)
    {
        for (int i = 0; i < HealthMasks.Count; i++) HealthMasks[i].SetActive(i == health);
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
            if (Chance.Value <= LookAroundChance) dove.SetTrigger(lookAroundTrigger);
    }
}
