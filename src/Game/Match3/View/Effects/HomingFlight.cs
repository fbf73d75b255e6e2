using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>
/// One flyer from its launch to its explosion. It accelerates, and turns towards its target faster and faster, so that it flies a loop. It follows a
/// target that moves. Rules wait for the flight, so it always ends: the flyer lands or is taken back. Angles are in degrees: 0 is up, 90 is to the left.
/// </summary>
sealed class HomingFlight(
    Match3EffectsService effects, BoardPosition target, Tile? targetTile, int flyoutIndex, SceneObject flyer, AnimationSettings settings,
    Func<BoardPosition?> findTarget, CancellationToken token)
{
    /// <summary>Seconds before the flyer can head straight for its target, so that it flies a loop even to the nearest one.</summary>
    const float FreeTime = .4f;

    /// <summary>Seconds after which the flyer jumps to its target.</summary>
    const float LongestFlight = 4;

    const float LongestLaunch = 1, GlideTime = .2f;

    /// <summary>Degrees from the wanted direction at which the turn begins to slow down.</summary>
    const float SlowingAngle = 30;

    /// <summary>Distance in cells at which the flyer has reached its target.</summary>
    const float HitDistance = .2f;

    readonly Animator? animator = flyer.GetBelow<Animator>();
    readonly BoosterCombineEffect? combineEffect = flyer.Get<BoosterCombineEffect>();

    /// <summary>The part of the flyer that turns to the direction of the flight.</summary>
    readonly SceneObject heading = flyer.Child(flyer.Get<BoosterCombineEffect>() != null ? 1 : 0);

    /// <summary>The target that findTarget told last; null when it told none.</summary>
    BoardPosition? newTarget;

    Vector2 place = BoardUI.BoardToLocalPosition(target);

    public async Task Run()
    {
        bool hasLanded = false;
        try
        {
            if (combineEffect == null && HasFlyer) await Launch();
            await Wait.At(FramePoint.AfterLateUpdate, token);
            if (HasFlyer) await Fly();
            if (HasFlyer) await Land();
            hasLanded = HasFlyer;
        }
        catch (OperationCanceledException) { }
        finally
        {
            if (!hasLanded)
            {
                effects.ReleaseHomingBomb(flyer);
                effects.ReleaseCombineEffect(flyer);
            }
        }
        if (hasLanded) Explode();
    }

    bool HasFlyer => !token.IsCancellationRequested && flyer.Exists() && flyer.IsActive && animator.Exists();

    /// <summary>Plays the launch, until its animation tells that the flyer leaves the ground. Two combined power-ups have a launch of their own.</summary>
    async Task Launch()
    {
        var callback = animator!.Get<AnimatorCallback>();
        bool hasLeft = false;
        double latest = Time.Now + LongestLaunch;
        void Leave() => hasLeft = true;
        callback?.ClearCallback();
        if (callback != null) callback.Callback += Leave;
        animator.SetBool(Bomb_TileViewArchetype.RaisedAnimPropId, true);
        animator.SetBool(Bomb_TileViewArchetype.InitialAnimPropId, true);
        try { await Wait.Until(() => hasLeft || !IsPlaying() || Time.Now > latest, token); }
        finally { if (callback != null) callback.Callback -= Leave; }

        bool IsPlaying() => animator.Exists() && animator.IsOn;
    }

    // ---- In the air ----

    async Task Fly()
    {
        float acceleration = IsPlane ? settings.PlaneRocketBombAcceleration : settings.HomingBombAcceleration;
        float maxSpeed = IsPlane ? settings.PlaneRocketBombMaxSpeed : settings.HomingBombMaxSpeed;
        float rotationSpeed = IsPlane ? settings.PlaneRocketBombRotationSpeed : settings.HomingBombRotationSpeed;
        // Further flyers of one power-up start in random directions, so that they part at once.
        float angle = flyoutIndex >= 1 ? Chance.Range(0f, 360f) : 0;
        float speed = 0;
        float time = 0;
        int side = 0;
        heading.Rotation = 0;
        while (true)
        {
            float delta = Time.Delta;
            var end = FindPlace();
            var way = end - flyer.Position;
            float wanted = AngleOf(way);
            time += delta;
            speed = Math.Clamp(speed + acceleration * delta, 0, maxSpeed);
            rotationSpeed = Math.Min(rotationSpeed + settings.HomingBombRotationAcceleration * delta, settings.HomingBombMaxRotationSpeed);
            if (side == 0) side = DeltaAngle(angle, wanted) >= 0 ? 1 : -1;

            float rest = DeltaAngleInDirection(angle, wanted, side > 0);
            float step = rotationSpeed * delta * side;
            if (time > FreeTime && MathF.Abs(rest) < SlowingAngle) step *= MathF.Abs(rest) / SlowingAngle;
            // Nearly a full circle is left when the flyer has just turned past the wanted direction.
            bool reachesAngle = MathF.Abs(step) > MathF.Abs(rest) || MathF.Abs(rest) > 350;
            angle = time > FreeTime && reachesAngle ? wanted : angle + step;

            var move = DirectionOf(angle) * speed * delta;
            // The flyer reaches a target that lies within this step and roughly ahead.
            bool reachesIt = move.Length() > way.Length() && Vector2.Dot(DirectionOf(angle), Vector2.Normalize(way)) > .75f;
            if ((reachesIt && time > FreeTime) || time > LongestFlight)
            {
                heading.Rotation = angle;
                flyer.Position = end;
                return;
            }
            flyer.Position += move;
            way = end - flyer.Position;
            // This step has changed the direction to the target. If that has turned to the same side as the flyer, the flyer turns along with it.
            float wandered = DeltaAngle(wanted, AngleOf(way));
            if ((wandered >= 0) == (side > 0)) angle += wandered;
            heading.Rotation = angle;
            if (way.Length() <= HitDistance) return;
            await Wait.At(FramePoint.AfterLateUpdate, token);
            if (!HasFlyer) return;
        }
    }

    Vector2 FindPlace()
    {
        newTarget = findTarget();
        if (newTarget is { } found) place = BoardUI.BoardToLocalPosition(found);
        return newTarget == null && targetTile != null ? BoardUI.BoardToLocalPosition(targetTile.Position) : place;
    }

    /// <summary>True when the flyer carries another power-up.</summary>
    bool IsPlane => combineEffect?.CurrentComboType is ComboType.HomingHorizontal or ComboType.HomingVertical or ComboType.LargeHoming;

    // ---- Landing ----

    async Task Land()
    {
        await GlideToNewTarget();
        if (combineEffect != null) return;
        animator!.SetBool(Bomb_TileViewArchetype.RaisedAnimPropId, false);
        await animator.WaitAnimationCompleteAsync(Bomb_TileViewArchetype.ExplodeAnimStateId, token);
        if (HasFlyer) await GlideToNewTarget();
    }

    async Task GlideToNewTarget()
    {
        newTarget = findTarget();
        if (newTarget is not { } found) return;
        var end = BoardUI.BoardToLocalPosition(found);
        if (Vector2.Distance(end, flyer.Position) <= 1) return;
        await flyer.MoveTo(end, GlideTime).Eased(Ease.InOutQuad).Wait(token);
        if (flyer.Exists()) flyer.Position = end;
    }

    void Explode()
    {
        var at = newTarget ?? target;
        switch (combineEffect?.CurrentComboType)
        {
            case null or ComboType.DoubleHoming: Bomb_TileViewArchetype.HomingBombExplodeAnimation(at); break;
            case ComboType.HomingHorizontal or ComboType.HomingVertical: Bomb_TileViewArchetype.HomingRocketExplodeAnimation(at); break;
            case ComboType.LargeHoming: Bomb_TileViewArchetype.HomingLargeBombExplodeAnimation(at); break;
        }
        animator!.SetBool(Bomb_TileViewArchetype.ExplodedAnimPropId, true);
        if (combineEffect != null) effects.ReleaseCombineEffect(flyer);
        else FadeOut().Forget(flyer.Name);
    }

    async Task FadeOut()
    {
        await effects.FadeOutHomingBomb(animator!, flyer, token);
        if (heading.Exists()) heading.LocalRotation = 0;
    }

    // ---- Angles ----

    static Vector2 DirectionOf(float angle)
    {
        var (sin, cos) = MathF.SinCos(angle * (MathF.PI / 180));
        return new(-sin, cos);
    }

    static float AngleOf(Vector2 way) => way.Length() <= 1e-5f ? 0 : MathF.Atan2(-way.X, way.Y) * (180 / MathF.PI);

    /// <summary>The shortest turn from one angle to the other, from -180 to 180.</summary>
    static float DeltaAngle(float from, float to)
    {
        float turn = (to - from) % 360;
        if (turn < 0) turn += 360;
        return turn > 180 ? turn - 360 : turn;
    }

    /// <summary>
    /// The turn from one angle to the other in one direction only: from 0 to 360 if <paramref name="clockwise"/> is true, else from 0 to -360. In spite of the
    /// name, a positive turn is counter-clockwise on the screen.
    /// </summary>
    internal static float DeltaAngleInDirection(float from, float to, bool clockwise)
    {
        float turn = DeltaAngle(from, to);
        if (clockwise && turn < 0) return turn + 360;
        if (!clockwise && turn > 0) return turn - 360;
        return turn;
    }
}
