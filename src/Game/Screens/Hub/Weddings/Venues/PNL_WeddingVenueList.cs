using System.Numerics;
using Lumavale.Meta;

namespace Lumavale.Screens.Hub;

/// <summary>A card for every venue, the last at the top. For a while after a drag two buttons jump to its ends.</summary>
public sealed class PNL_WeddingVenueList : UIPanel
{
    const float NearEnd = .01f;

    float showNavTimer;
    bool firstOpen = true;

    public required WeddingVenueCard cardTemplate;
    public required SceneObject separatorTemplate;
    public required UIScroll scrollView;
    public required SceneObject topButton;
    public required SceneObject bottomButton;

    /// <summary>In seconds.</summary>
    public float buttonShowTime = 3;

    public void UI_Top() => JumpTo(1);

    public void UI_Bottom() => JumpTo(0);

    protected override void OnInit() => scrollView.OnMoved.Add(() =>
    {
        if (scrollView.IsDragging) showNavTimer = buttonShowTime;
    });

    protected override void OnTurnOn()
    {
        var (tasks, list) = (Service.Get<TaskService>(), scrollView.Content.Object);
        foreach (var old in list.Children.ToArray()) old.Destroy();
        SceneObject? current = null;
        foreach (string id in tasks.Settings.Environments.Select(venue => venue.EnvironmentID).Reverse())
        {
            if (list.Children.Count > 0) separatorTemplate.Instantiate(list);
            var card = cardTemplate.Object.Instantiate(list);
            card.Get<WeddingVenueCard>()!.Setup(Service.Get<EnvironmentService>().GetEnvironmentSceneInfo(id));
            if (id == tasks.GetCurrentWeddingEnvironmentID()) current = card;
        }
        scrollView.StopMovement();
        if (!firstOpen || current == null) return;

        firstOpen = false;
        UILayout.Now();
        list.Position += new Vector2(0, scrollView.Object.Position.Y - current.Position.Y);
        scrollView.VerticalPosition = Math.Clamp(scrollView.VerticalPosition, 0, 1);
    }

    protected override void OnTurnOff()
    {
        scrollView.StopMovement();
        showNavTimer = 0;
    }

    protected override void OnUpdate()
    {
        showNavTimer = Math.Max(0, showNavTimer - Time.Delta);
        bottomButton.SetActive(showNavTimer > 0 && scrollView.VerticalPosition > NearEnd);
        topButton.SetActive(showNavTimer > 0 && scrollView.VerticalPosition < 1 - NearEnd);
    }

    void JumpTo(float position)
    {
        scrollView.StopMovement();
        (scrollView.VerticalPosition, showNavTimer) = (position, 0);
    }
}
