using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>The parts of a piece of ribbon: the bow with its stages, and the bands that lead to its neighbours.</summary>
public sealed class Ribbon_TemplateReferences : Component
{
    const string HealthStage = "ANIM_O_Bow_Stage_";
    const int LastHealthStage = 5;
    static readonly int onPressTrigger = Animator.Hash("OnPress");
    static readonly int destroyTrigger = Animator.Hash("Destroy");
    static readonly int healthParameter = Animator.Hash("Health");

    Tween groupJiggleTween, groupJiggleSequence;
    BoardPosition tilePosition;

    /// <summary>The bands, each with the side to which it leads. A band is shown while the piece has a neighbour there.</summary>
    public List<GenericMapping<ConnectedDirection, SceneObject>> RibbonConnectionData { get; set; } = [];

    [NeedsAnimator(
        States = [HealthStage + "0", HealthStage + "1", HealthStage + "2", HealthStage + "3", HealthStage + "4", HealthStage + "5"],
        Parameters = ["OnPress", "Destroy", "Health"])]
    public required Animator Animator { get; set; }

    /// <summary>The object that a ripple moves. The template itself is kept on its cell by the view.</summary>
    public required SceneObject Jiggled { get; set; }

    public void Init(Ribbon_Tile tile)
    {
        tilePosition = tile.Position;
        SetHealthAnim(tile.Health);
        Animator.Play(HealthStage + Math.Max(LastHealthStage - tile.Health, 0), normalizedTime: 1);
        foreach (var band in RibbonConnectionData) band.value?.SetActive(tile.ConnectedDirections.HasFlag(band.key));
    }

    public void SetHealthAnim(int left) => Animator.SetInteger(healthParameter, left);

    public void HideTileConnection(ConnectedDirection directions)
    {
        foreach (var band in RibbonConnectionData)
            if (directions.HasFlag(band.key)) band.value?.SetActive(false);
    }

    public void OnTap() => Animator.SetTrigger(onPressTrigger);

    public ValueTask OnDestroyed(CancellationToken cancellationToken)
    {
        SetHealthAnim(0);
        Animator.SetTrigger(destroyTrigger);
        return Animator.WaitAnimationCompleteAsync(Animator.Hash(HealthStage + LastHealthStage), cancellationToken);
    }

    protected override void OnEnable() => EventManager.Listen<RibbonGroupJiggleEvent>(EV_GroupJiggle);

    protected override void OnDisable() => EventManager.RemoveListener<RibbonGroupJiggleEvent>(EV_GroupJiggle);

    void EV_GroupJiggle(object sender, RibbonGroupJiggleEvent jiggle)
    {
        if (jiggle.Position != tilePosition || groupJiggleTween.IsActive) return;
        groupJiggleSequence.Kill();
        Jiggled.LocalPosition = default;
        if (jiggle.BounceOffset == default)
        {
            groupJiggleTween = Jiggled.ShakePosition(jiggle.Duration, new Vector2(jiggle.BaseStrength));
            return;
        }
        // It takes a third of the duration to go out, and the whole duration to come back.
        groupJiggleSequence = Tweens.Sequence();
        foreach (float share in (ReadOnlySpan<float>)[1, .5f, .25f, 0])
            groupJiggleSequence.Append(Jiggled.LocalMoveTo(jiggle.BounceOffset * share, jiggle.Duration / 3));
    }
}
