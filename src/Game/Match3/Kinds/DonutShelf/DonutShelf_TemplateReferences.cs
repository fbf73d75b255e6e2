namespace Lumavale.Match3.View;

/// <summary>The parts of a donut. It rocks when its shelf is disturbed.</summary>
public sealed class DonutShelf_TemplateReferences : Component
{
    Tween donutJiggleTween;

    public required Sprite Donut { get; set; }

    public required SceneObject JiggleTransform { get; set; }

    public DonutShake Jiggle { get; set; } = new() { Strength = 5 };

    [NotAuthored]
    public BoardPosition TilePosition { get; set; }

    protected override void OnEnable() => EventManager.Listen<DonutJiggledEvent>(OnJiggled);

    protected override void OnDisable()
    {
        EventManager.RemoveListener<DonutJiggledEvent>(OnJiggled);
        donutJiggleTween.Kill(complete: true);
    }

    void OnJiggled(object sender, DonutJiggledEvent jiggled)
    {
        if (!jiggled.TilePositions.Contains(TilePosition)) return;
        donutJiggleTween.Kill(complete: true);
        donutJiggleTween = JiggleTransform.ShakeRotation(Jiggle.Duration, Jiggle.Strength, Jiggle.Vibrato, Jiggle.Randomness, Jiggle.FadeOut);
    }
}
