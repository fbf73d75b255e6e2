namespace Lumavale.Match3.View;

/// <summary>A stall with a glass in each quarter. A glass that is taken splashes and flies to the goal; after the last the stall falls apart.</summary>
public class JuiceBox_TileViewArchetype : Template_TileViewArchetype<JuiceBox_Tile, Component_TileViewData<JuiceBox_SceneObjectReferences>>
{
    static readonly int shakeTrigger = Animator.Hash("JuiceBoxShake");
    static readonly int destroyedParameter = Animator.Hash("Destroyed");
    static readonly int fallsState = Animator.Hash("Falls");

    public required JuiceColour[] Colours { get; set; }

    protected override void OnTileCreated(JuiceBox_Tile tile, Component_TileViewData<JuiceBox_SceneObjectReferences> tileView, BoardController boardController)
    {
        base.OnTileCreated(tile, tileView, boardController);
        if (!tileView.SceneObject.Exists()) return;
        foreach (var glass in tileView.Component.Juices) glass.Picture = null;
        foreach (var (position, colour) in tile.CurrentJuices) tileView.Component[position].Picture = LookOf(colour).Glass;
    }

    protected override ValueTask<FlyoutParams?> SpawnGoalIconFlyout(
        JuiceBox_Tile tile, Component_TileViewData<JuiceBox_SceneObjectReferences> tileView, CancellationToken cancellationToken) =>
        new(tileView.Component.TakenGlass);

    protected override Task RunTileAnimation(
        TileAnimationEvent request, JuiceBox_Tile tile, Component_TileViewData<JuiceBox_SceneObjectReferences> tileView, BoardController boardController,
        CancellationToken cancellationToken)
    {
        var box = tileView.Component;
        switch (request.AnimType)
        {
            case BoardAnimations.TileCollected:
                SendDamagedEvent(1);
                EventManager.Fire(this, new TileCollectedEvent());
                TakeGlass(box, request.Data as JuicePositionColour?
                    ?? throw new InvalidOperationException("Trying to collect a juice box tile but we're missing the juice information"));
                return Task.CompletedTask;
            case BoardAnimations.TileDestroyed:
                SendDamagedEvent(0);
                var middle = (BoardUI.BoardToLocalPosition(tile.Position) + BoardUI.BoardToLocalPosition(tile.Position + (1, -1))) / 2;
                Effects?.SpawnPFX(Match3PFXType.JuiceBoxShatteringOShelf, middle);
                box.Animator.SetBool(destroyedParameter, true);
                tileView.ShowExit(box.Animator, fallsState, cancellationToken);
                return Task.CompletedTask;
            default: return base.RunTileAnimation(request, tile, tileView, boardController, cancellationToken);
        }

        // The event's health tells what was taken: 1 a glass, 0 the stall itself.
        void SendDamagedEvent(int health) => EventManager.Fire(this, new TileDamagedEvent(tile, health));
    }

    void TakeGlass(JuiceBox_SceneObjectReferences box, JuicePositionColour juice)
    {
        var glass = box[juice.JuicePosition];
        var look = LookOf(juice.TileColour);
        var place = BoardContainer.ToLocal(glass.Object.Position);
        Effects?.SpawnPFX(look.Splash, place);
        Effects?.SpawnPFX(Match3PFXType.JuiceBoxShatteringOGlass, place);
        box.TakenGlass = new() { Icon = look.Glass, StartPosition = glass.Object.Position };
        box.Animator.SetTrigger(shakeTrigger);
        glass.Picture = null;
    }

    JuiceColour LookOf(TileColour colour) =>
        Array.Find(Colours, look => look.Colour == colour) ?? throw new InvalidOperationException($"Could not find colour for {colour}");
}
