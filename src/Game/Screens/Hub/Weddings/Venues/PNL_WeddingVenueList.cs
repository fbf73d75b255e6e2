using System.Numerics;
using Lumavale.Meta;

namespace Lumavale.Screens.Hub;

/// <summary>
/// A card for every venue, with the last venue at the top or, in a wide window, at the right. For a while after a drag, two buttons offer a jump to
/// either end.
/// </summary>
public sealed class PNL_WeddingVenueList : UIPanel
{
    const float NearEnd = .01f;

    float showNavTimer;
    bool firstOpen = true;
    SceneObject? currentCard;

    public required WeddingVenueCard cardTemplate;
    public required SceneObject separatorTemplate;
    public required UIScroll scrollView;
    public required SceneObject topButton;
    public required SceneObject bottomButton;

    /// <summary>Seconds for which these two buttons stay after a drag.</summary>
    public float buttonShowTime = 3;

    public void UI_Top() => JumpTo(1);

    public void UI_Bottom() => JumpTo(0);

    protected override void OnInit() => scrollView.OnMoved.Add(() =>
    {
        if (scrollView.IsDragging) showNavTimer = buttonShowTime;
    });

    protected override void OnTurnOn()
    {
        var tasks = Service.Get<TaskService>();
        var list = scrollView.Content.Object;
        foreach (var old in list.Children.ToArray()) old.Destroy();
        currentCard = null;
        foreach (string id in tasks.Settings.Environments.Select(venue => venue.EnvironmentID).Reverse())
        {
            if (list.Children.Count > 0) separatorTemplate.Instantiate(list);
            var card = cardTemplate.Object.Instantiate(list);
            card.Get<WeddingVenueCard>()!.Setup(Service.Get<EnvironmentService>().GetEnvironmentSceneInfo(id));
            if (id == tasks.GetCurrentWeddingEnvironmentID()) currentCard = card;
        }
        if (firstOpen) ShowCurrentCard();
        else scrollView.StopMovement();
        firstOpen = false;
    }

    protected override void OnTurnOff()
    {
        scrollView.StopMovement();
        showNavTimer = 0;
    }

    protected override void OnUpdate()
    {
        showNavTimer = Math.Max(0, showNavTimer - Time.Delta);
        bottomButton.SetActive(showNavTimer > 0 && ScrollPosition > NearEnd);
        topButton.SetActive(showNavTimer > 0 && ScrollPosition < 1 - NearEnd);
    }

    /// <summary>The scroll position: 0 at the first venue, 1 at the last.</summary>
    float ScrollPosition
    {
        get => WhenWide.IsWide ? scrollView.HorizontalPosition : scrollView.VerticalPosition;
        set => scrollView.Position = new Vector2(value);
    }

    void JumpTo(float position)
    {
        scrollView.StopMovement();
        ScrollPosition = position;
        showNavTimer = 0;
    }

    /// <summary>The panel's file also calls this when the window turns wide, or upright again.</summary>
    public void ShowCurrentCard()
    {
        scrollView.StopMovement();
        UILayout.Now();
        var along = WhenWide.IsWide ? Vector2.UnitX : Vector2.UnitY;
        if (currentCard.Exists()) scrollView.Content.Object.Position += along * (scrollView.Object.Position - currentCard.Position);
        ScrollPosition = Math.Clamp(ScrollPosition, 0, 1);
    }
}
