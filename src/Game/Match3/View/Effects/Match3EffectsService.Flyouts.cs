using System.Numerics;

namespace Lumavale.Match3.View;

// Icons that fly to the goals or to an obstacle, and sprites that are thrown off the board.
public sealed partial class Match3EffectsService
{
    const float PopOffTime = 2, PopOffGravity = 30;

    readonly Dictionary<Match3FlyoutPFX, SceneObjectRecycler> flyoutRecyclers = [];
    int goalFlyoutCount;

    public FlyoutPFXTemplates[] FlyoutPfxTemplates { get; set; } = [];

    /// <summary>The sorting layer of the flying icons.</summary>
    public SortingLayer FlyoutSortingLayer { get; set; }

    public int FlyoutOrder { get; set; } = 1000;

    /// <summary>True while an icon is on its way to a goal.</summary>
    public bool GoalFlyoutActive => goalFlyoutCount > 0;

    void InitFlyouts()
    {
        foreach (var entry in FlyoutPfxTemplates)
        {
            var flyout = SceneObject.NewTemplate($"Match3Flyout {entry.FlyoutType}");
            // The icons fly over the interface, while all other effects lie below it.
            var group = flyout.Add<SortingGroup>();
            group.SortingLayer = FlyoutSortingLayer;
            group.Order = FlyoutOrder;
            group.SortsApart = true;
            flyout.Add<Sprite>();
            entry.FXTemplate.Instantiate(flyout);
            flyoutRecyclers[entry.FlyoutType] = new(flyout, effectsContainer!);
        }
        EventManager.Listen<GoalFlyoutEvent>((_, request) =>
        {
            if (request.SkipFlyout)
            {
                IncrementGoalWithoutFlyout(request.Target);
                return;
            }
            var flyout = new FlyoutParams
            {
                Icon = request.FlyoutSprite,
                StartPosition = request.StartPosition,
                StartScale = request.StartScale,
                StartRotation = request.StartRotation,
                CancellationToken = request.CancellationToken,
            };
            SpawnGoalIconFlyout(flyout, request.Target).Forget("An icon on its way to a goal");
        });
    }

    // ---- To the goals ----

    /// <summary>Flies an icon to its goal. The number on the screen changes when the icon arrives.</summary>
    /// <param name="incrementGoal">False when the caller has already counted the icon as on its way.</param>
    public async Task SpawnGoalIconFlyout(FlyoutParams flyout, GoalTarget goalTarget, bool incrementGoal = true)
    {
        if (Board is not { } board) return;
        var goals = GoalsOf(board);
        goalFlyoutCount++;
        try
        {
            if (incrementGoal) goals.IncrementGoalCount(goalTarget);
            await SpawnFlyoutIcon(flyout with { EndPosition = goals.GetGoalTargetPosition(goalTarget) });
            if (flyout.CancellationToken.IsCancellationRequested || goals is EngineObject { IsDestroyed: true }) return;
            goals.IncrementGoal(goalTarget);
        }
        finally
        {
            // The count begins at 0 with each board. Icons that still fly to the goals of an earlier board are not in it.
            if (Board == board) goalFlyoutCount = Math.Max(goalFlyoutCount - 1, 0);
        }
    }

    /// <summary>Flies an icon to an obstacle that collects pieces itself.</summary>
    public Task SpawnGoalIconFlyoutToGoSomewhereAsideFromGoals(FlyoutParams flyout)
    {
        EventManager.Fire(this, new ObstacleRequiredTileCollectedFlyout());
        return SpawnFlyoutIcon(flyout);
    }

    public void IncrementGoalWithoutFlyout(GoalTarget goalTarget)
    {
        if (Board is not { } board) return;
        var goals = GoalsOf(board);
        goals.IncrementGoalCount(goalTarget);
        goals.IncrementGoal(goalTarget);
    }

    /// <summary>Changes the number of the piece's goal at once, before the piece begins to go.</summary>
    public void IncrementGoalUIWithoutFlyout(Tile tile) => Board?.CountWithoutFlyout(tile);

    /// <inheritdoc cref="IncrementGoalUIWithoutFlyout(Tile)"/>
    public void IncrementGoalUIWithoutFlyout(Cell cell) => Board?.CountWithoutFlyout(cell);

    static IGoalUI GoalsOf(BoardUI board) => board.GoalUI ?? throw new InvalidOperationException("Goal UI is null on match3 boardUI");

    // ---- The flight ----

    /// <summary>Flies an icon to its end position. The task completes when the icon has arrived.</summary>
    public async Task SpawnFlyoutIcon(FlyoutParams flyout)
    {
        if (!HasBoard) return;
        SceneObject? flying = null;
        SceneObjectRecycler? pool = null;
        if (flyout.CreateObject)
        {
            pool = flyoutRecyclers.GetValueOrDefault(flyout.Match3FlyoutPFXType) ?? flyoutRecyclers.GetValueOrDefault(Match3FlyoutPFX.DefaultFlyout)
                ?? throw new InvalidOperationException("Could not find flyout recycler");
            flying = pool.GetNew();
            var icon = flying.Get<Sprite>()!;
            icon.Picture = flyout.Icon;
            icon.Enabled = true;
            flying.Position = flyout.StartPosition;
            flying.Rotation = flyout.StartRotation;
            flying.LocalScale = flyout.StartScale;
        }
        try { await Fly(flyout, flying); }
        finally
        {
            if (flying != null) ReleaseWithTrail(pool!, flying, flyout.CancellationToken).Forget(flying.Name);
            flyout.Ended?.Invoke();
        }
    }

    async Task Fly(FlyoutParams flyout, SceneObject? flying)
    {
        var settings = Settings.GoalFlyoutAnimationSettings;
        float swing = Chance.Range(settings.MinPopUpDistance, settings.MaxPopUpDistance);
        float lateSwing = Chance.Range(-settings.MaxArcLength, settings.MaxArcLength);
        float turn = Chance.Range(-settings.MaxRotation, settings.MaxRotation);
        float length = Chance.Range(settings.MinFlyoutTime, settings.MaxFlyoutTime);
        var start = flyout.StartPosition;
        var way = flyout.EndPosition - start;
        var side = flyout.InitialDirection ?? (way.Length() > 1e-5f ? new Vector2(way.Y, -way.X) / way.Length() : default);

        for (float time = 0; time < flyout.StartIntroTime && GoesOn();)
        {
            time += Time.Delta;
            float share = time / flyout.StartIntroTime;
            if (flying.Exists())
            {
                flying.Position = start - flyout.StartIntroOffset * (1 - Math.Clamp(flyout.StartIntroPositionCurve.Evaluate(share), 0, 1));
                flying.LocalScale = flyout.StartScale * Math.Clamp(flyout.StartIntroScaleCurve.Evaluate(share), 0, 1);
            }
            await Wait.NextFrame();
        }
        for (float time = 0; time < flyout.StartPauseTime && GoesOn(); time += Time.Delta) await Wait.NextFrame();

        for (float time = 0; time < length && GoesOn();)
        {
            time = Math.Min(time + Time.Delta, length);
            float share = time / length;
            var place = start + way * MathF.Pow(share, settings.MoveToIconEaseInPower)
                + side * (swing * MathF.Sin(MathF.PI * share) + lateSwing * MathF.Sin(MathF.PI * share * share * share));
            float shrinking = settings.ScaleDownTime <= 0 ? 1 : 1 - Math.Clamp((length - time) / settings.ScaleDownTime, 0, 1);
            var scale = Vector2.Lerp(flyout.StartScale, new Vector2(settings.MinScale), shrinking);
            if (flyout.OverridePositionSetter is { } put) put(place, turn * share, scale, time, share, flying);
            else if (flying.Exists())
            {
                flying.Position = place;
                flying.Rotation = turn * share;
                flying.LocalScale = scale;
            }
            await Wait.NextFrame();
        }

        bool GoesOn() => !flyout.CancellationToken.IsCancellationRequested && match3Service!.BoardController != null;
    }

    /// <summary>Hides the icon at once, and takes its object back when the trail has faded.</summary>
    static async Task ReleaseWithTrail(SceneObjectRecycler pool, SceneObject flying, CancellationToken token)
    {
        if (!flying.Exists()) return;
        flying.Get<Sprite>()!.Enabled = false;
        float rest = flying.GetBelow<Trail>()?.Time ?? 0;
        foreach (var particles in flying.GetAllBelow<ParticleSystem>())
        {
            particles.Stop();
            rest = Math.Max(rest, particles.Lifetime.Most);
        }
        await Wait.Seconds(rest, token).OrCancelled();
        pool.Release(flying);
    }

    // ---- Off the board ----

    /// <summary>Throws a copy of the sprite off the board.</summary>
    /// <param name="velocity">Cells per second; zero for a random upward throw.</param>
    public async Task CreatePopoff(Sprite spriteRenderer, Vector2 velocity = default)
    {
        if (popOffRecycler is not { } pool) return;
        var thrown = pool.GetNew();
        var from = spriteRenderer.Object;
        var sprite = thrown.Get<Sprite>()!;
        sprite.Picture = spriteRenderer.Picture;
        sprite.SortingLayer = spriteRenderer.SortingLayer;
        sprite.Order = spriteRenderer.Order + 100;
        thrown.Position = from.Position;
        thrown.Rotation = from.Rotation;
        thrown.LocalScale = from.Scale;
        thrown.GetBelow<SpriteShadow>()?.Setup();

        int speed = Chance.Range(10, 13);
        float spin = Chance.Range(150f, 220f) * (Chance.Range(0, 2) == 0 ? 1 : -1);
        if (velocity == default) velocity = Vector2.Normalize(new Vector2(Chance.Range(-1f, 1f), 1)) * speed;
        var board = match3Service?.BoardController;
        for (float time = 0; time < PopOffTime && thrown.Exists() && thrown.IsActive; time += Time.Delta)
        {
            await Wait.NextFrame();
            // The level took this object back when its board ended, and may have given it out again.
            if (match3Service?.BoardController != board) return;
            velocity.Y -= PopOffGravity * Time.Delta;
            thrown.Position += velocity * Time.Delta;
            thrown.LocalRotation += spin * Time.Delta;
        }
        pool.Release(thrown);
    }
}
