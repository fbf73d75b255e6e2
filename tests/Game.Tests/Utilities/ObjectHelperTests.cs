/*
 * Tests small helpers for scene objects: waits on an animator, particle trails, recycled objects,
 * toggles by key, singletons and random names. Some tests author their content as text and load
 * it, the others build their objects in code. Time passes only through Step and StepUntil, sixty
 * frames to a second. TakeErrors hands over the logged errors and empties the log, so a later call
 * sees just what came since.
 */
using System.Numerics;
using Lumavale.Tests;

namespace Lumavale.Utilities;

public class ObjectHelperTests : GameTest
{
    /// <summary>
    /// Idle is where the animator begins. A trigger leads to Open and another to Broken, but none
    /// leads to Never, so a wait for Never can't succeed.
    /// </summary>
    Animator MakeAnimator()
    {
        Author(("lid", """
            <Object><AnimatorCallback/><Animator>
              <State Name="Idle" Length=".1"/>
              <State Name="Open" When="Opened" Length=".5"><Call At=".2" Do="#.RunNamedCallback(Impact)"/><CallbackOnLeave Name="Gone"/></State>
              <State Name="Broken" When="Broken" Length=".1"/>
              <State Name="Never"/>
            </Animator></Object>
            """));
        return Assets.Load<SceneObject>("lid").Instantiate().Get<Animator>()!;
    }

    [Fact]
    public void Waiting_for_an_animation_ends_with_the_state_that_a_trigger_brings()
    {
        var animator = MakeAnimator();
        var told = new List<string>();
        foreach (string name in new[] { "Impact", "Gone" }) animator.Get<AnimatorCallback>()!.SubscribeNamedCallback(name, () => told.Add(name));
        // Ten frames outlast the .1 seconds of Idle, so there is nothing left to wait for and the
        // wait is over at once.
        Step(10);
        Assert.True(animator.WaitAnimationCompleteAsync().IsCompleted);

        animator.SetTrigger("Opened");
        var anyState = animator.WaitAnimationCompleteAsync().AsTask();
        // This wait ends only because Broken is listed as a state that makes it pointless.
        var wrongState = animator.WaitAnimationCompleteAsync(Animator.Hash("Never"), invalidStateHashes: [Animator.Hash("Broken")]).AsTask();
        Step(20);
        Assert.False(anyState.IsCompleted);
        StepUntil(anyState, 20);
        animator.SetTrigger("Broken");
        StepUntil(wrongState, 3);
        Assert.Equal(["Impact", "Gone"], told);
    }

    [Fact]
    public void Waiting_for_an_animation_that_never_comes_ends_with_an_error_that_names_it()
    {
        var animator = MakeAnimator();
        // No state has this name. Only its hash is passed, yet the error must give the name in
        // letters.
        StepUntil(animator.WaitForStateAsync(Animator.Hash("Opne")).AsTask(), 3);
        Assert.Contains("Opne", Assert.Single(TakeErrors()));
        // Open exists, but its trigger is not set, so both waits have to give up by themselves;
        // their errors carry the same text, hence Distinct.
        var wait = animator.WaitForStateAsync(Animator.Hash("Open")).AsTask();
        var secondWait = animator.WaitForStateAsync(Animator.Hash("Open")).AsTask();
        StepUntil(wait, 1000);
        Assert.Contains("Open", Assert.Single(TakeErrors().Distinct()));
        StepUntil(secondWait, 1);
        animator.Object.SetActive(false);
        Assert.True(animator.WaitForStateAsync(Animator.Hash("Open")).IsCompleted);
    }

    [Fact]
    public void A_trail_follows_its_object_and_ends_with_it_or_with_its_effect()
    {
        Author(("trail", """<Object Name="Trail"><ReusedBurstParticle CachedSystems="#Trail"/><ParticleSystem PlaysAtStart="false" RateOverDistance="2" Lifetime="9"/></Object>"""));
        var effect = Assets.Load<SceneObject>("trail").Instantiate().Get<ReusedBurstParticle>()!;
        var rocket = new SceneObject("Rocket");
        var other = new SceneObject("Other");
        var trail = effect.EmitUpdate(rocket);
        var lost = effect.EmitUpdate(other);
        for (int i = 0; i < 10; i++)
        {
            rocket.Position += new Vector2(.25f, 0);
            Step();
        }
        // Ten steps of .25 make a way of 2.5, and at 2 particles for each unit of way that gives
        // 5; the lifetime of 9 seconds keeps them alive. The other object stands still and adds
        // none.
        Assert.Equal(5, effect.Get<ParticleSystem>()!.Count);
        rocket.Destroy();
        StepUntil(trail, 2);
        effect.Object.Destroy();
        StepUntil(lost, 2);
    }

    [Fact]
    public void A_recycler_hands_out_what_came_back_and_forgets_what_was_destroyed()
    {
        var recycler = new SceneObjectRecycler(SceneObject.NewTemplate("Coin"), new SceneObject("Parent"));
        recycler.Fill(2);
        var first = recycler.GetNew();
        var second = recycler.GetNew();
        recycler.Release(first);
        recycler.Release(first);
        Assert.False(first.IsActive);
        Assert.Same(first, recycler.GetNew());
        recycler.ReleaseAll();
        first.Destroy();
        second.Destroy();
        // Both objects in store are destroyed by now, so GetNew has to pass them over and make a
        // new one.
        Assert.True(recycler.GetNew() is { IsActive: true, IsDestroyed: false });
        recycler.DestroyAll();
        Assert.False(recycler.AnyActive);
    }

    [Fact]
    public void Only_the_objects_of_the_chosen_key_are_active()
    {
        SceneObject shared = new("Shared");
        SceneObject day = new("Day");
        SceneObject night = new("Night");
        ToggleMapping<bool>[] mappings = [new() { key = true, value = [day, shared] }, new() { key = false, value = [night, shared] }];
        Assert.True(mappings.SetActiveToggle(true));
        // Shared is also listed under the key that was not chosen, and later in the array, but the
        // chosen key wins.
        Assert.Equal((true, false, true), (day.IsActive, night.IsActive, shared.IsActive));
        // No mapping has the key false here: the call returns false and still switches off the
        // objects of the other key.
        Assert.False(((ToggleMapping<bool>[])[mappings[0]]).SetActiveToggle(false));
        Assert.Equal((false, false), (day.IsActive, shared.IsActive));
    }

    sealed class Moon : ComponentSingleton<Moon>;

    [Fact]
    public void There_is_one_moon()
    {
        var first = new SceneObject("First").Add<Moon>();
        Assert.Same(first, Moon.Instance);
        var second = new SceneObject("Second");
        second.Add<Moon>();
        Assert.True(second.IsDestroyed);
        Assert.StartsWith("Duplicate instance", Assert.Single(TakeErrors()));
        first.Object.Destroy();
        Assert.False(Moon.HasInstance);
        Assert.Null(Moon.Instance);
        Assert.Equal("Found no instance of Moon in scene", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void A_number_always_gets_the_same_name()
    {
        // The hundred names are their own positions, so the expected values show which position a
        // number is led to. A negative number must land inside the list as well.
        Author(("framework/names", $"""<NamesList Names="{string.Join(',', Enumerable.Range(0, 100))}"/>"""));
        Assert.Equal(["0", "46", "28", "69"], new[] { 0, 1, 2, -1 }.Select(RandomNameGenerator.GetRandomNameNew));
    }
}
