/*
 * Checks interface widgets and one effect spawner by building their objects in code or markup and
 * driving them frame by frame. Input is simulated by calling the handlers directly, and Step then
 * lets the animations run. The tests look above all at interruptions: a second press, a show
 * during a hide, an object switched off halfway. In these the outcome depends on how many steps
 * lie between two calls, so the step counts are part of each case.
 */
using System.Numerics;
using Lumavale.Tests;

namespace Lumavale.UI;

public class WidgetTests : GameTest
{
    /// <summary>
    /// Returns the scene object, not the rect, so that callers can go on adding components to it;
    /// without a parent it becomes a root.
    /// </summary>
    static SceneObject Rect(string name, float width, float height, SceneObject? parent = null)
    {
        var rect = new SceneObject(name, parent).Add<UIRect>();
        rect.SizeDelta = new Vector2(width, height);
        return rect.Object;
    }

    [Fact]
    public void A_pressed_control_springs_back_to_the_size_it_was_given()
    {
        var feel = Rect("Button", 100, 100).Add<PressFeel>();
        feel.Object.LocalScale = new(.8f);
        for (int press = 0; press < 2; press++)
        {
            feel.OnPointerDown(default!);
            Step(5);
            Assert.True(feel.Object.LocalScale.X < .77f);
            feel.OnPointerUp(default!);
            // Two steps are fewer than the spring needs to settle, so the second press begins at a
            // size in between. The size to return to must still be .8 and not the one found at
            // that moment.
            Step(2);
        }
        Step(20);
        feel.Object.SetActive(false); // must not put back another size
        Assert.Equal(new(.8f), feel.Object.LocalScale);
    }

    [Fact]
    public void One_press_of_a_super_button_holds_all_others_back_for_a_moment()
    {
        var heard = new List<string>();
        var buttons = new[] { "a", "b" }.Select(name =>
        {
            var button = Rect(name, 100, 100).Add<SuperButton>();
            button.onAnimStart.Add(() => heard.Add(name));
            button.onAnimFinish.Add(() => heard.Add(name + " done"));
            return button;
        }).ToArray();

        buttons[0].Press();
        Step(6);
        // This press falls into the animation of the other button and is dropped, not queued: "b"
        // is missing from the list below.
        buttons[1].Press();
        Assert.NotEqual(Vector2.One, buttons[0].Object.LocalScale);
        Step(10);
        // The first button has finished by now, but the hold outlasts its animation, so this press
        // is dropped as well.
        buttons[1].Press();
        Assert.Equal(["a", "a done"], heard);
        Step(20);
        buttons[1].Press();
        // Switching the button off in mid-animation means that "b done" is never told, and the
        // scale must be back at one all the same.
        buttons[1].Object.SetActive(false);
        Step(60);
        Assert.Equal(["a", "a done", "b"], heard);
        Assert.Equal(Vector2.One, buttons[1].Object.LocalScale);

        buttons[0].Interactable = false;
        buttons[0].Press();
        Assert.Equal(3, heard.Count);
    }

    [Fact]
    public void Showing_what_is_just_being_hidden_keeps_it()
    {
        var target = Rect("hint", 100, 100);
        var animator = target.Add<ShowHideTweenAnimator>();
        animator.onHide = new TweenEntry { Inline = new TweenData { AnimationType = AnimationType.ScaleUniform, From = Vector3.One, To = Vector3.Zero } };
        var hiding = animator.HideAsync();
        Step(10);
        var showing = animator.ShowAsync();
        // The hide that was overtaken ends as a success, neither cancelled nor left pending, so
        // whoever awaits it goes on.
        Assert.True(hiding.IsCompletedSuccessfully);
        StepUntil(showing);
        // Enough steps for a leftover of the hide to switch the object off, if one were still
        // running.
        Step(100);
        Assert.True(target.IsActive);
        StepUntil(animator.HideAsync());
        Assert.False(target.IsActive);
    }

    [Fact]
    public void A_sideways_list_comes_to_rest_with_an_item_in_the_middle()
    {
        var view = Rect("view", 600, 200);
        // The view stays off until its content, items and scroll settings are in place.
        view.SetActive(false);
        var content = Rect("content", 2000, 200, view);
        content.Add<UIRow>().Align = Anchors.Parse("left");
        foreach (char name in "abcde") Rect(name.ToString(), 400, 200, content);
        var scroll = view.Add<UIScroll>();
        scroll.Content = content.Rect!;
        scroll.Horizontal = true;
        scroll.Vertical = false;
        view.Rect!.Pivot = new Vector2(.5f);
        var snap = view.Add<HorizontalScrollSnap>();
        view.SetActive(true);
        Step(2);

        // Items count from 0, so 2 is "c". Five items of 400 fill the content of 2000, and the
        // view of 600 shows one whole with 100 to spare on each side.
        snap.SetTargetItem(2);
        Step(120);
        Assert.Equal(("c", HorizontalScrollSnap.ScrollStates.Idle), (snap.GetSnappedItem().Name, snap.ScrollState));
        snap.PreviousItem();
        Step(120);
        Assert.Equal("b", snap.GetSnappedItem().Name);
    }

    [Fact]
    public void A_shared_effect_follows_an_object_while_that_is_on()
    {
        Author(("effects", """
            <Object>
              <GenericEffectService><EffectContainer SystemIdentifier="Dust" ParticleSystem="#Dust"/></GenericEffectService>
              <Object Name="Dust"><ReusedBurstParticle CachedSystems="#Dust"/><ParticleSystem PlaysAtStart="false" RateOverDistance="2" Lifetime="9"/></Object>
            </Object>
            """), ("cart", """<Object><GenericEffectSpawner SystemIdentifier="Dust" EmitUpdate="true"/></Object>"""));
        StepUntil(new ServiceProvider(new GameSettings { ServiceTypes = [nameof(GenericEffectService)], ServiceTemplates = [Assets.Load<SceneObject>("effects")] }).InitServicesAsync());
        var cart = Assets.Load<SceneObject>("cart").Instantiate();
        var dust = Service.Get<GenericEffectService>().GetEffect("Dust")!.ParticleSystem!.Get<ParticleSystem>()!;
        Drive();
        cart.SetActive(false);
        Drive();
        // Ten moves of .25 make 2.5, and 2 particles per unit of distance give 5. The drive with
        // the cart switched off adds none.
        Assert.Equal(5, dust.Count);
        cart.SetActive(true);
        Drive();
        // Only the 5 of this last drive are added. The 2.5 travelled while the cart was off must
        // not be made up for on its return. The lifetime of 9 keeps the earlier particles in the
        // count.
        Assert.Equal(10, dust.Count);

        void Drive()
        {
            for (int i = 0; i < 10; i++)
            {
                cart.Position += new Vector2(.25f, 0);
                Step();
            }
        }
    }
}
