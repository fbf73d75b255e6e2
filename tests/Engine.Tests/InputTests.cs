using System.Numerics;
using Lumavale.Engine;

namespace Lumavale.Tests;

public class InputTests : GameTest
{
    static readonly Vector2 here = new(10, 20);

    [Fact]
    public void A_press_shorter_than_a_frame_is_seen_in_two_frames()
    {
        Input.Press(here);
        Input.Release(here);
        Input.PressKey(Key.Escape);
        Input.ReleaseKey(Key.Escape);
        Step();
        var mouse = Assert.Single(Input.Pointers);
        Assert.Equal((here, true, true, false), (mouse.Position, mouse.IsDown, mouse.WentDown, mouse.WentUp));
        Assert.True(Input.WentDown(Key.Escape) && Input.IsHeld(Key.Escape));
        Step();
        Assert.Equal((false, false, true), (mouse.IsDown, mouse.WentDown, mouse.WentUp));
        Assert.True(Input.WentUp(Key.Escape) && !Input.IsHeld(Key.Escape));
        Step();
        Assert.False(mouse.WentUp || Input.WentUp(Key.Escape));
    }

    [Fact]
    public void A_press_and_its_end_stand_where_the_button_moved_however_far_the_mouse_has_come_by_then()
    {
        Vector2 there = new(70, 20);
        Vector2 outside = new(900, 20);
        Input.Press(here);
        Input.Move(there);
        Input.Leave();
        Input.Release(outside);
        Input.Leave();
        List<(Vector2, bool)> seen = [];
        for (int frame = 0; frame < 4; frame++)
        {
            Step();
            seen.Add((Input.Pointers[0].Position, Input.Pointers[0].IsDown));
        }
        Assert.Equal([(here, true), (outside, false), (new Vector2(-1), false), (new Vector2(-1), false)], seen);
    }

    [Fact]
    public void Fingers_leave_with_their_release_and_only_the_first_counts_where_one_is_wanted()
    {
        Input.AllowsManyFingers = false;
        Input.Press(here, pointer: 1);
        Input.Press(here, pointer: 2);
        Step();
        Assert.Equal([1], Input.Pointers.Select(p => p.Id));
        Input.Move(here + Vector2.One, pointer: 1);
        Input.Release(here + Vector2.One, pointer: 1);
        Step();
        Assert.Equal(Vector2.One, Input.Pointers[0].Delta);
        Step();
        Assert.Empty(Input.Pointers);

        Input.Press(here);
        Input.Press(here, pointer: 1);
        Step();
        Assert.Equal([0], Input.Pointers.Select(p => p.Id));
    }
}
