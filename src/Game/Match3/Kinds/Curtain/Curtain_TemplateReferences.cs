using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>
/// The parts of a curtain, and all that it does on the screen. Cleared pieces of its colour fly to the pendant, which swings and counts them as they
/// arrive. The last one pulls the chain: the cloth rolls up, the pendant comes off, and the object switches itself off.
/// </summary>
public sealed class Curtain_TemplateReferences : Component
{
    const int FirstLinkOrder = 10;
    const float LinksPerCell = 3.3f;

    static readonly int pendantJiggle = Animator.Hash("Pendant_Jiggle");

    readonly List<Curtain_Chain> chainBodys = [];
    Curtain_Cell? cell;
    Curtain_Chain pendant = null!;
    BoardUI boardUI = null!;
    CancellationToken boardEnds;

    /// <summary>Number of pieces that have not set out yet.</summary>
    int healthCalculatedBeforeFlyoutAmount;

    /// <summary>Number of pieces that have not arrived yet.</summary>
    int shownHealthAmount;

    public required ChainColourUI[] ChainColourUIs { get; set; }

    /// <summary>The cloth. Like the swags and drapes it hangs down from its position.</summary>
    public required Sprite CurtainSpriteRenderer { get; set; }

    public required Sprite Hem { get; set; }

    public required Sprite Swags { get; set; }

    public required Sprite LeftDrape { get; set; }

    public required Sprite RightDrape { get; set; }

    public required Curtain_Flowers CurtainFlowers { get; set; }

    /// <summary>The parent of the chain's links. It lies where the chain begins, like <see cref="PendantParent"/>.</summary>
    public required SceneObject ChainParent { get; set; }

    public required SceneObject PendantParent { get; set; }

    public required SceneObject CurtainChainTemplate { get; set; }

    public required SceneObject CurtainPendantTemplate { get; set; }

    public float MinHitPendantForce { get; set; } = 2;

    public float MaxHitPendantForce { get; set; } = 3;

    public float ChainSegmentLength { get; set; } = .3f;

    /// <summary>How far the pendant's hook is above its middle.</summary>
    public float PendantChainOffset { get; set; } = .5f;

    public float PendantPullTime { get; set; } = .6f;

    public float TimeToRollUpCurtain { get; set; } = 1;

    /// <summary>How much larger the cloth is than the cells that it covers.</summary>
    public Vector2 TileSizeOffset { get; set; }

    static Match3EffectsService? Effects => Service.TryGet<Match3EffectsService>();

    /// <summary>Makes the curtain for this cell, and moves the first child to the middle of the cell's top row.</summary>
    public void Hang(Curtain_Cell curtain, BoardUI board, CancellationToken cancellationToken)
    {
        cell = curtain;
        boardUI = board;
        boardEnds = cancellationToken;
        int width = cell.Size.Width;
        int height = cell.Size.Height;
        var look = Array.Find(ChainColourUIs, look => look.Colour == cell.CellColour)
            ?? throw new InvalidOperationException($"There is no curtain in {cell.CellColour}");
        Object.Child(0).LocalPosition = new((width - 1) / 2f, height - 1);

        CurtainSpriteRenderer.Picture = look.Cloth;
        Hem.Picture = look.Hem;
        Swags.Picture = look.Swag;
        LeftDrape.Picture = look.Drape;
        RightDrape.Picture = look.Drape;
        CurtainSpriteRenderer.Size = new Vector2(width, height) + TileSizeOffset;
        Hem.Size = look.Hem.WorldSize with { X = width };
        Swags.Size = look.Swag.WorldSize with { X = width };
        LeftDrape.Object.LocalPosition = new(-width / 2f, 0);
        RightDrape.Object.LocalPosition = new(width / 2f, 0);
        ShowDrawn(1);
        CurtainFlowers.CreateFlowers(width);

        CreateChain(height);
        pendant.PendantPiece?.Picture = boardUI.ViewLibrary.GetColourTileIcon(cell.CellColour);
        healthCalculatedBeforeFlyoutAmount = cell.Health;
        ShowHealth(cell.Health);
    }

    /// <summary>Wobbles the pendant, which shows the player what opens the curtain.</summary>
    public async Task DoPendantJiggle()
    {
        if (!pendant.Exists() || pendant.Get<Animator>() is not { } animator) return;
        animator.Play(pendantJiggle);
        await animator.WaitAnimationCompleteAsync(pendantJiggle, boardEnds);
    }

    protected override void OnEnable() => EventManager.Listen<AnimatedColourTileDestroyedEvent>(HandleColourTileFlyout);

    protected override void OnDisable() => EventManager.RemoveListener<AnimatedColourTileDestroyedEvent>(HandleColourTileFlyout);

    // The number of links is chosen so that the pendant hangs near the curtain's middle.
    void CreateChain(int height)
    {
        int links = Math.Max(1, (int)(height * .5f * LinksPerCell) - 2 + (height is 2 or 3 or 5 ? 1 : 0));
        for (int i = 0; i < links; i++) chainBodys.Add(Add(CurtainChainTemplate, ChainParent, ChainSegmentLength / 2));
        pendant = Add(CurtainPendantTemplate, PendantParent, PendantChainOffset);

        Curtain_Chain Add(SceneObject template, SceneObject parent, float anchorHeight)
        {
            var part = template.Instantiate(parent, active: false).Get<Curtain_Chain>()!;
            part.SetUpChain(FirstLinkOrder + chainBodys.Count, chainBodys.LastOrDefault(), ChainSegmentLength, anchorHeight);
            return part;
        }
    }

    /// <param name="share">1 when the cloth hangs down to the lowest row, 0 when the cloth is rolled up.</param>
    void ShowDrawn(float share)
    {
        // A size of 0 would mean the picture's own size.
        float height = Math.Max(.01f, (cell!.Size.Height + TileSizeOffset.Y) * share);
        CurtainSpriteRenderer.Size = CurtainSpriteRenderer.Size with { Y = height };
        Hem.Object.LocalPosition = CurtainSpriteRenderer.Object.LocalPosition - new Vector2(0, height);
        var drapeSize = new Vector2(Math.Min(.5f, cell.Size.Width / 4f), height - TileSizeOffset.Y);
        LeftDrape.Size = drapeSize;
        RightDrape.Size = drapeSize;
    }

    void ShowHealth(int health)
    {
        shownHealthAmount = Math.Clamp(health, 0, 999);
        pendant.PendantHealthText?.Text = shownHealthAmount.ToString();
    }

    void HandleColourTileFlyout(object sender, AnimatedColourTileDestroyedEvent cleared)
    {
        if (cleared.TileColour != cell?.CellColour) return;
        healthCalculatedBeforeFlyoutAmount--;
        if (healthCalculatedBeforeFlyoutAmount >= 0) Collect(cleared).Forget($"A piece on its way to {cell}");
    }

    async Task Collect(AnimatedColourTileDestroyedEvent cleared)
    {
        if (boardUI.GetTileViewData(cleared.Tile) is StandardColour_TileViewData view) view.DestructionVisualHandled = true;
        var start = boardUI.BoardToWorldPosition(cleared.ColourTilePosition);
        var end = pendant.Object.Position;
        if (Effects is { } effects)
        {
            await effects.SpawnGoalIconFlyoutToGoSomewhereAsideFromGoals(new()
            {
                Icon = boardUI.ViewLibrary.GetColourTileIcon(cleared.TileColour),
                StartPosition = start,
                EndPosition = end,
                CancellationToken = boardEnds,
                OverridePositionSetter = FollowPendant,
            });
        }
        if (!IsOn || boardEnds.IsCancellationRequested) return;

        ShowHealth(shownHealthAmount - 1);
        SpawnAt(Match3PFXType.CurtainHit, pendant.Object);
        pendant.ChainRigidbody2D.Push(new(Chance.Range(MinHitPendantForce, MaxHitPendantForce) * (start.X >= end.X ? -1 : 1), 0));
        Service.TryGet<HapticService>()?.LightImpact();
        if (shownHealthAmount > 0) EventManager.Fire(this, new CurtainLockHitEvent());
        else await HandleOnChainDestroy();

        void FollowPendant(Vector2 position, float rotation, Vector2 scale, float time, float share, SceneObject? flying)
        {
            if (!flying.Exists() || !pendant.Exists()) return;
            flying.Position = position + (pendant.Object.Position - end) * share;
            flying.Rotation = rotation;
            flying.LocalScale = scale;
        }
    }

    async Task HandleOnChainDestroy()
    {
        EventManager.Fire(this, new CurtainLockHitFinalEvent());
        _ = pendant.PendantPiece?.FadeTo(0, PendantPullTime);
        _ = pendant.PendantHealthText?.FadeTo(0, PendantPullTime);
        await pendant.PullPendant(ChainParent, PendantPullTime, boardEnds);
        var rollUp = DoCurtainRollUp();
        await pendant.HandlePendantUpForce(boardEnds);

        foreach (var link in chainBodys)
        {
            SpawnAt(Match3PFXType.ChainDestroy, link.Object);
            link.Object.Destroy();
        }
        Effects?.CreatePopoff(pendant.ChainRenderer).Forget($"The pendant of {cell}");
        pendant.Object.Destroy();
        EventManager.Fire(this, new CurtainLockShatterEvent());
        Service.TryGet<HapticService>()?.MediumImpact();

        await rollUp;
        EventManager.Fire(this, new CurtainBreakEvent());
        foreach (var position in TopRow) Effects?.SpawnPFX(Match3PFXType.CurtainDestroy, position);
        Object.SetActive(false); // the rules wait for this before they free the pieces behind the curtain
    }

    async Task DoCurtainRollUp()
    {
        EventManager.Fire(this, new CurtainRollUpEvent());
        var sparkles = TopRow.Select(position => Effects?.SpawnPFXGO(Match3PFXType.CurtainSparkle, BoardUI.BoardToLocalPosition(position)))
            .OfType<SceneObject>().ToArray();
        for (float left = TimeToRollUpCurtain; left > 0; left -= Time.Delta)
        {
            ShowDrawn(left / TimeToRollUpCurtain);
            foreach (var sparkle in sparkles) sparkle.Position = sparkle.Position with { Y = Hem.Object.Position.Y };
            if (await Wait.NextFrame(boardEnds).OrCancelled()) return;
        }
    }

    IEnumerable<BoardPosition> TopRow => Enumerable.Range(0, cell!.Size.Width).Select(column => cell.BoardPosition + (column, 1 - cell.Size.Height));

    void SpawnAt(Match3PFXType effect, SceneObject place) => Effects?.SpawnPFX(effect, boardUI.BoardContainer.ToLocal(place.Position));
}
