/*
 * Checks the life of scene objects and their components: the order of hooks, what hooks may do
 * while something is being destroyed, and how poses and rectangles follow their parents. The small
 * components at the end report their hooks to the static log or run an action that a test has
 * given them. Tests that read the log clear it first, as it outlives the single test.
 */
using System.Numerics;
using Lumavale.Engine;

namespace Lumavale.Tests;

public class SceneTests : GameTest
{
    /// <summary>
    /// Static because the components are created by Add and know nothing of the test instance.
    /// </summary>
    static readonly List<string> log = [];

    [Fact]
    public void Hooks_run_in_order_and_the_first_update_comes_a_frame_later()
    {
        log.Clear();
        var parent = new SceneObject("parent");
        var child = new SceneObject("child", parent);
        child.SetActive(false);
        // The object is inactive, so not even the create hook runs yet.
        child.Add<Probe>();
        Assert.Empty(log);
        Step();
        // Activation runs create and enable at once, while start waits for the next Step.
        child.SetActive(true);
        Assert.Equal(["create", "enable"], log);
        Step();
        parent.SetActive(false);
        // Switched off and on without a Step between: enable runs again, but start doesn't.
        parent.SetActive(true);
        parent.Destroy();
        Assert.Equal(["create", "enable", "start", "update", "late", "disable", "enable", "disable", "destroy"], log);
        Assert.False(child.Exists());
        Step();
        // Still the nine entries from above, so a destroyed component gets no more updates.
        Assert.Equal(9, log.Count);
    }

    [Fact]
    public void A_disable_hook_may_move_its_object_elsewhere()
    {
        var store = new SceneObject("store");
        store.SetActive(false);
        var panel = new SceneObject("panel");
        var borrowed = new SceneObject("borrowed", panel);
        borrowed.Add<GoesHome>().Home = store;
        // Destroying the panel disables the borrowed object first, and GoesHome then moves it to
        // the store. It has to survive, and it is inactive because its new parent is.
        panel.Destroy();
        Assert.True(borrowed.Exists());
        Assert.Same(store, borrowed.Parent);
        Assert.False(borrowed.IsActive);
    }

    [Theory]
    [InlineData("the component")]
    [InlineData("its object")]
    [InlineData("the component beside it")]
    [InlineData("the object beside it")]
    [InlineData("the parent")]
    public void A_hook_may_destroy_what_is_ending_and_each_component_ends_once(string victim)
    {
        // The victim is destroyed from the disable hook (early) or from the destroy hook, and the
        // wrecker ends either alone or together with its parent, which makes four rounds for each
        // victim.
        foreach (bool isEarly in new[] { true, false })
            foreach (bool isAlone in new[] { true, false })
            {
                log.Clear();
                var parent = new SceneObject("parent");
                var wrecker = new SceneObject("first", parent).Add<Wrecker>();
                var beside = wrecker.Object.Add<Probe>();
                var other = new SceneObject("second", parent).Add<Probe>();
                (isEarly ? ref wrecker.WhenOff : ref wrecker.WhenOver) = victim switch
                {
                    "the component" => wrecker.Destroy,
                    "its object" => wrecker.Object.Destroy,
                    "the component beside it" => beside.Destroy,
                    "the object beside it" => other.Object.Destroy,
                    _ => parent.Destroy,
                };
                // Where the hook destroys the parent, the next line destroys it a second time,
                // which must do nothing.
                if (isAlone) wrecker.Destroy();
                parent.Destroy();
                // Sorted, because the order depends on the victim. Two probes give four hooks each
                // and the wrecker gives one "over", so a component that ended twice would add an
                // entry.
                Assert.Equal(["create", "create", "destroy", "destroy", "disable", "disable", "enable", "enable", "over"], log.Order());
            }
    }

    [Fact]
    public void What_a_hook_moves_away_from_an_ending_parent_lives_on()
    {
        var parent = new SceneObject("parent");
        var wrecker = new SceneObject("first", parent).Add<Wrecker>();
        var saved = new SceneObject("second", parent);
        // Runs while the parent is being destroyed and takes a sibling out of its children, which
        // the walk through them must bear.
        wrecker.WhenOver = () => saved.SetParent(null);
        parent.Destroy();
        Assert.Equal((true, false), (Scenes.Roots.Contains(saved), saved.IsDestroyed));
    }

    [Fact]
    public void Moving_to_another_parent_keeps_the_world_pose_only_when_asked()
    {
        var turned = new SceneObject("turned") { LocalPosition = new Vector2(10, 0), LocalRotation = 90, LocalScale = new Vector2(2) };
        var child = new SceneObject("child") { LocalPosition = new Vector2(10, 4) };
        // The child is (0, 4) away from the parent. Turned back by 90 degrees that is (4, 0), and
        // halved for the scale (2, 0).
        child.SetParent(turned);
        Assert.Equal(10, child.Position.X, 4);
        Assert.Equal(2, child.LocalPosition.X, 4);
        Assert.Equal(-90, child.LocalRotation, 4);
        // Now the local numbers stay and the world pose changes: local x 2 becomes world x 2.
        child.SetParent(null, keepWorldPose: false);
        Assert.Equal(2, child.Position.X, 4);
    }

    [Fact]
    public void Rectangles_follow_their_anchors()
    {
        var root = new SceneObject("root").Add<UIRect>();
        root.SizeDelta = new Vector2(1000, 2000);
        var bar = new SceneObject("bar", root.Object).Add<UIRect>();
        bar.Anchors = Anchors.Parse("stretch-x top");
        bar.Pivot = new Vector2(.5f, 1);
        bar.SizeDelta = new Vector2(-40, 100);
        // Along the stretched axis the delta is added to the parent's width: 1000 - 40 = 960. The
        // box is measured from the pivot, here the middle of the upper edge.
        Assert.Equal(new Box(-480, -100, 960, 100), bar.Area);
        Assert.Equal(new Vector2(0, 1000), bar.Object.Position);
        root.SizeDelta = new Vector2(500, 800);
        // The upper edge of the root is half its height above its middle: 800 / 2 = 400.
        Assert.Equal(new Vector2(0, 400), bar.Object.Position);
        Assert.Equal(460, bar.Area.Width);
        bar.Object.Position = new Vector2(0, 300);
        // A world position is turned back into the distance from the anchor: 300 - 400 = -100.
        Assert.Equal(new Vector2(0, -100), bar.AnchoredPosition);
    }

    public sealed class Probe : Component
    {
        protected override void OnCreate() => log.Add("create");
        protected override void OnEnable() => log.Add("enable");
        protected override void OnStart() => log.Add("start");
        protected override void OnUpdate() => log.Add("update");
        protected override void OnLateUpdate() => log.Add("late");
        protected override void OnDisable() => log.Add("disable");
        protected override void OnDestroy() => log.Add("destroy");
    }

    public sealed class Wrecker : Component
    {
        /// <summary>
        /// The first runs on disable, the second on destroy. Both may be null, and a test sets them
        /// only after Add.
        /// </summary>
        public Action? WhenOff, WhenOver;
        protected override void OnDisable() => WhenOff?.Invoke();
        protected override void OnDestroy()
        {
            log.Add("over");
            WhenOver?.Invoke();
        }
    }

    public sealed class GoesHome : Component
    {
        [NotAuthored]
        public SceneObject? Home;
        /// <summary>
        /// Runs on any disabling, not only when the object is being destroyed.
        /// </summary>
        protected override void OnDisable()
        {
            if (Home.Exists()) Object.SetParent(Home);
        }
    }
}
