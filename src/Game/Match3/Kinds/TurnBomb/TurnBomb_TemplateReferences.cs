namespace Lumavale.Match3.View;

/// <summary>The parts of a turn bomb. Its number changes at the moment that the animation chooses.</summary>
public sealed class TurnBomb_TemplateReferences : Component
{
    TurnBomb_Tile? tile;

    [NeedsAnimator(States = ["Exploding", "Destroyed"], Parameters = ["timerChanged", "exploding", "exploded", "lastTurn"])]
    public required Animator Animator { get; set; }

    /// <summary>The object that flies to the moves counter.</summary>
    public required SceneObject Body { get; set; }

    public required Sprite Case { get; set; }

    public required Sprite Bells { get; set; }

    public required TextLabel Number { get; set; }

    public void OnCreated(TurnBomb_Tile tile, TurnBombColour look)
    {
        this.tile = tile;
        Case.Picture = look.Case;
        Bells.Picture = look.Bells;
        Body.LocalPosition = default;
        ShowCount();
    }

    [CalledByAnimation]
    public void ShowCount()
    {
        if (tile == null) return;
        Number.Text = tile.RemainingTurns.ToString();
        // Two digits are drawn smaller, to fit the same face.
        Number.Object.LocalScale = new(Number.Text.Length > 1 ? .78f : 1);
    }
}
