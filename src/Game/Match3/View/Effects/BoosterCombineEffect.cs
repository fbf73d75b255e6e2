using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>
/// Shows how two power-ups become one. The animation is made for a drag to the right; it is turned to the direction of the player's drag, and played with
/// the pictures of the two power-ups. If the result flies on, <see cref="HomingFlight"/> turns child 1 of this object to the direction of its flight.
/// </summary>
public sealed class BoosterCombineEffect : Component
{
    static readonly int combineBasic = Animator.Hash("CombineBasic"), combineBasicState = Animator.Hash("BoosterCombine_Basic");
    static readonly int combinePlaneRight = Animator.Hash("CombinePlane_R"), combinePlaneRightState = Animator.Hash("BoosterCombine_Plane_R");
    static readonly int combinePlaneLeft = Animator.Hash("CombinePlane_L"), combinePlaneLeftState = Animator.Hash("BoosterCombine_Plane_L");
    // These two triggers are named after the side from which the moved power-up comes.
    static readonly int combinePlaneDown = Animator.Hash("CombinePlane_Up"), combinePlaneUp = Animator.Hash("CombinePlane_Dwn");
    static readonly int combineLargeRocket = Animator.Hash("CombineRocketBomb"), combineLargeRocketState = Animator.Hash("BoosterCombine_RocketBomb");
    static readonly int combineDoubleDisco = Animator.Hash("CombineDiscoDisco"), combineDoubleDiscoState = Animator.Hash("BoosterCombine_DiscoDisco");
    static readonly int combineBigBomb = Animator.Hash("CombineBigBomb"), combineBigBombState = Animator.Hash("BoosterCombine_BigBomb");

    int normalSpriteASortingOrder, normalSpriteBSortingOrder, normalSpriteCombineSortingOrder;

    public required Sprite BoosterASpriteRenderer { get; set; }

    public required Sprite BoosterBSpriteRenderer { get; set; }

    /// <summary>Shows the power-up that the two become.</summary>
    public required Sprite CombinedSpriteRenderer { get; set; }

    public required Animator Animator { get; set; }

    /// <summary>The drawing order of picture B and of the result while two disco balls combine.</summary>
    public int DiscoDiscoTempSpriteSortingOrder { get; set; } = 22;

    /// <summary>The pictures that a disco ball shows in turn while it joins another power-up.</summary>
    public List<Picture> DiscoComboSprites { get; set; } = [];

    public ComboType CurrentComboType { get; private set; }

    protected override void OnCreate()
    {
        normalSpriteASortingOrder = BoosterASpriteRenderer.Order;
        normalSpriteBSortingOrder = BoosterBSpriteRenderer.Order;
        normalSpriteCombineSortingOrder = CombinedSpriteRenderer.Order;
    }

    /// <summary>Ends when the two are one.</summary>
    public async Task PlayBoosterCombine(BoosterCombineInformation pair, CancellationToken cancellationToken)
    {
        if (pair.LeftBombData.SceneObject is not { } leftObject || pair.RightBombData.SceneObject is not { } rightObject)
            throw new InvalidOperationException("could not combine animate because one of the tiles is missing its gameobject");
        CurrentComboType = BombCombos.GetComboType(pair.LeftBombTile, pair.RightBombTile);
        var drag = pair.PlayerDragDirection;
        bool isDoubleDisco = CurrentComboType == ComboType.DoubleDisco;
        // The animation of two disco balls is made for a row, so a column of two first joins like any power-ups, and is then turned.
        bool hasTwoPhases = isDoubleDisco && drag is Direction.Up or Direction.Down;
        SetSortingOrders(isDoubleDisco);

        var (trigger, state) = ChooseAnimation(drag);
        if (hasTwoPhases) Animator.SetTrigger(combineBasic);
        Animator.SetTrigger(trigger);

        var left = leftObject.GetBelow<Sprite>(includeInactive: true)?.Picture;
        var right = rightObject.GetBelow<Sprite>(includeInactive: true)?.Picture;
        ShowSprites(pair, left, right, isForced: !isDoubleDisco || hasTwoPhases);
        Turn(pair, drag);
        Object.Position = (drag is Direction.Up or Direction.Left ? leftObject : rightObject).Position;
        // When a plane carries the other power-up, the result shows the one that is carried.
        bool showsB = pair.RightBombTile.BombType == BombType.DiscoBall
            || (pair.LeftBombTile.BombType != BombType.DiscoBall && pair.RightBombTile.BombType == BombType.Homing);
        CopyToResult(showsB ? BoosterBSpriteRenderer : BoosterASpriteRenderer);
        // The animation must be seen in this frame already, because the power-ups themselves are hidden.
        Animator.Advance(0);

        if (hasTwoPhases)
        {
            await Animator.WaitAnimationCompleteAsync(combineBasicState, cancellationToken);
            Turn(pair, drag == Direction.Up ? Direction.Right : Direction.Left);
        }
        await Animator.WaitAnimationCompleteAsync(state, cancellationToken);
    }

    /// <summary>The animation calls it when the two meet.</summary>
    public void ANIM_SpinOverlap() => Service.TryGet<HapticService>()?.MediumImpact();

    (int Trigger, int State) ChooseAnimation(Direction drag) => CurrentComboType switch
    {
        ComboType.HomingHorizontal or ComboType.HomingVertical or ComboType.LargeHoming => drag switch
        {
            Direction.Left => (combinePlaneLeft, combinePlaneLeftState),
            Direction.Right => (combinePlaneRight, combinePlaneRightState),
            Direction.Down => (combinePlaneDown, combinePlaneRightState),
            _ => (combinePlaneUp, combinePlaneLeftState),
        },
        ComboType.DoubleLarge => (combineBigBomb, combineBigBombState),
        ComboType.LargeRocket => (combineLargeRocket, combineLargeRocketState),
        ComboType.DoubleDisco => (combineDoubleDisco, combineDoubleDiscoState),
        _ => (combineBasic, combineBasicState),
    };

    bool FliesOn => CurrentComboType is ComboType.HomingHorizontal or ComboType.HomingVertical or ComboType.LargeHoming;

    void SetSortingOrders(bool isDoubleDisco)
    {
        BoosterASpriteRenderer.Order = normalSpriteASortingOrder;
        BoosterBSpriteRenderer.Order = isDoubleDisco ? DiscoDiscoTempSpriteSortingOrder : normalSpriteBSortingOrder;
        CombinedSpriteRenderer.Order = isDoubleDisco ? DiscoDiscoTempSpriteSortingOrder : normalSpriteCombineSortingOrder;
    }

    // ---- Pictures ----

    /// <param name="isForced">True to show these pictures even where the animation sets others.</param>
    void ShowSprites(BoosterCombineInformation pair, Picture? left, Picture? right, bool isForced)
    {
        // Sprite A shows the power-up onto which the other one was dragged. If the result flies on, it shows the right or lower one.
        bool isLeftFirst = isForced && !FliesOn && pair.PlayerDragDirection is Direction.Up or Direction.Left;
        var (first, second) = isLeftFirst ? (left, right) : (right, left);
        BoosterASpriteRenderer.Picture = first;
        BoosterBSpriteRenderer.Picture = second;
        if (!isForced) return;
        Force(BoosterASpriteRenderer, isLeftFirst ? pair.LeftBombTile : pair.RightBombTile, first);
        Force(BoosterBSpriteRenderer, isLeftFirst ? pair.RightBombTile : pair.LeftBombTile, second);
    }

    void Force(Sprite renderer, Bomb_Tile shown, Picture? picture)
    {
        bool changes = CurrentComboType is ComboType.DiscoHoming or ComboType.DiscoRocket or ComboType.DiscoLarge && shown.BombType == BombType.DiscoBall;
        if (changes && DiscoComboSprites.Count > 0) LateUpdateSetVariable.SetSpritesEveryFrameUntilDisabled(renderer, DiscoComboSprites).Forget(Name);
        else if (picture != null) LateUpdateSetVariable.SetSpriteEveryFrameUntilDisabled(renderer, picture).Forget(Name);
    }

    void CopyToResult(Sprite shown)
    {
        CombinedSpriteRenderer.Picture = shown.Picture;
        CombinedSpriteRenderer.FlipX = shown.FlipX;
        CombinedSpriteRenderer.FlipY = shown.FlipY;
        CombinedSpriteRenderer.Object.LocalRotation = shown.Object.LocalRotation;
    }

    // ---- Direction ----

    void Turn(BoosterCombineInformation pair, Direction drag)
    {
        Object.LocalScale = Vector2.One;
        Object.Rotation = 0;
        foreach (var renderer in (Sprite[])[BoosterASpriteRenderer, BoosterBSpriteRenderer])
        {
            renderer.FlipX = false;
            renderer.FlipY = false;
            renderer.Object.LocalRotation = 0;
            if (renderer.Object.Parent is { } holder && holder != Object) holder.LocalRotation = 0;
        }
        if (CurrentComboType is ComboType.HomingHorizontal or ComboType.LargeHoming) return;
        if (CurrentComboType == ComboType.HomingVertical)
        {
            // A vertical rocket is turned, so that below the plane it lies like a horizontal one.
            var rocket = pair.RightBombTile.BombType == BombType.VerticalRow ? BoosterASpriteRenderer : BoosterBSpriteRenderer;
            rocket.Object.LocalRotation -= 90;
            return;
        }
        switch (drag)
        {
            case Direction.Up: TurnBy(90); break;
            case Direction.Down: TurnBy(-90); break;
            case Direction.Left:
                Object.LocalScale = new(-1, 1);
                BoosterASpriteRenderer.FlipX = true;
                BoosterBSpriteRenderer.FlipX = true;
                break;
        }

        // Turns the whole object, but keeps the pictures upright.
        void TurnBy(float angle)
        {
            Object.Rotation = angle;
            BoosterASpriteRenderer.Object.LocalRotation -= angle;
            BoosterBSpriteRenderer.Object.LocalRotation -= angle;
        }
    }
}
