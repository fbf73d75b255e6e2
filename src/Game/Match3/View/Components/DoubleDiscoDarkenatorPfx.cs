namespace Lumavale.Match3.View;

/// <summary>
/// Darkens the board around two disco balls. It hides itself until they are combined, comes forward over their cell, and bursts with them; its own animation
/// switches it off again.
/// </summary>
public sealed class DoubleDiscoDarkenatorPfx : Component
{
    public required Animator Animator { get; set; }

    /// <summary>The object that is put on the disco balls' cell.</summary>
    public required SceneObject DarkenatorContainer { get; set; }

    /// <summary>Sets off the burst. The balls' animation and their explosion both do it, and the first one counts.</summary>
    public void TriggerExplosion() => Animator.SetTrigger("DoExplosion");

    public void SetUpDarkenatorPosition(BoardPosition tilePosition)
    {
        var board = Service.TryGet<IMatch3Service>()?.BoardUI ?? throw new InvalidOperationException("No match-3 game is currently running");
        DarkenatorContainer.Position = board.BoardToWorldPosition(tilePosition);
    }

    public void TurnSceneObjectOff() => Object.SetActive(false);

    protected override void OnCreate()
    {
        EventManager.Listen<BombCombinedEvent>(OnCombined);
        EventManager.Listen<DoubleDiscoBallBombExplodedEvent>(OnExploded);
        Object.SetActive(false);
    }

    protected override void OnDestroy()
    {
        EventManager.RemoveListener<BombCombinedEvent>(OnCombined);
        EventManager.RemoveListener<DoubleDiscoBallBombExplodedEvent>(OnExploded);
    }

    void OnCombined(object sender, BombCombinedEvent combined)
    {
        if (combined.ComboType != ComboType.DoubleDisco) return;
        Object.SetActive(true);
        SetUpDarkenatorPosition(combined.RootBombPosition);
    }

    void OnExploded(object sender, DoubleDiscoBallBombExplodedEvent exploded) => TriggerExplosion();
}
