/*
 * Checks EventManager through the order in which listeners are called. The tests register
 * listeners for the private Rang event, or on a channel named by a string, then fire and compare
 * what the listeners wrote to heard. EventManager is static, so Dispose removes the listeners
 * after a test, while xUnit gives each test a new instance and so an empty heard list.
 */
namespace Lumavale.Framework;

public sealed class EventManagerTests : IDisposable
{
    readonly record struct Rang(int Times);

    readonly List<string> heard = [];

    public void Dispose() => EventManager.RemoveAllListeners();

    [Fact]
    public void Listeners_may_come_and_go_while_they_are_called()
    {
        Action<object, Rang> first = (_, _) => heard.Add("first"), last = (_, _) => heard.Add("last");
        Action<object, Rang> late = (_, _) => heard.Add("late");
        // The lambda removes itself, so the variable must exist before the lambda is assigned. It
        // is read only when the event fires, and by then it holds the listener.
        Action<object, Rang> changing = null!;
        changing = (_, rang) =>
        {
            heard.Add("changing");
            EventManager.RemoveListener(changing);
            EventManager.RemoveListener(first);
            EventManager.RemoveListener(last);
            // Registered twice but expected once in heard: a duplicate is not added, and a
            // listener that joins during a fire is still reached by that fire.
            EventManager.Listen(late);
            EventManager.Listen(late);
        };
        EventManager.Listen(first);
        EventManager.Listen(changing);
        EventManager.Listen<Rang>((_, rang) => heard.Add($"kept {rang.Times}"));
        EventManager.Listen(last);

        EventManager.Fire(this, new Rang(2));

        // "last" is absent because it was removed before its turn, while "first" had already been
        // heard when it was removed.
        Assert.Equal(["first", "changing", "kept 2", "late"], heard);
    }

    [Fact]
    public void A_listener_may_empty_the_channel_and_start_it_again()
    {
        EventManager.Listen<Rang>(() => heard.Add("before"));
        EventManager.Listen<Rang>(() =>
        {
            EventManager.RemoveAllListeners();
            EventManager.Listen<Rang>(() => heard.Add("after"));
        });
        EventManager.Listen<Rang>(() => heard.Add("removed"));

        EventManager.Fire(this, new Rang());

        Assert.Equal(["before", "after"], heard);
    }

    [Fact]
    public void A_failing_listener_ends_the_fire_and_the_channel_goes_on_working()
    {
        Action<object, Rang> failing = (_, _) => throw new FormatException();
        EventManager.Listen(failing);
        EventManager.Listen<Rang>(() => heard.Add("heard"));

        Assert.Throws<FormatException>(() => EventManager.Fire(this, new Rang()));
        // The failing listener was registered first, so its exception leaves Fire before the
        // second one is called.
        Assert.Empty(heard);
        EventManager.RemoveListener(failing);
        EventManager.Fire(this, new Rang());
        Assert.Equal(["heard"], heard);
    }

    [Fact]
    public void Named_channels_call_each_listener_once_and_refuse_changes_meanwhile()
    {
        Action<object?> listener = sender => heard.Add($"{sender}");
        EventManager.Listen("Bell", listener);
        EventManager.Listen("Bell", listener);
        EventManager.Fire("Bell", "door");
        EventManager.Fire("Horn", "nobody");
        Assert.Equal(["door"], heard);

        EventManager.Listen("Bell", _ => EventManager.RemoveAllListeners("Bell"));
        // Unlike an event type, a named channel refuses changes during its own fire, and the
        // exception passes through Fire to the caller.
        Assert.Throws<InvalidOperationException>(() => EventManager.Fire("Bell", "door"));
        Assert.Throws<ArgumentNullException>("eventId", () => EventManager.Listen("  ", listener));
    }

    [Fact]
    public void Firing_allocates_nothing()
    {
        int sum = 0;
        for (int i = 0; i < 10; i++)
        {
            // A copy for each round. Capturing i itself would give all ten lambdas its final
            // value, 10.
            int weight = i;
            EventManager.Listen<Rang>((_, rang) => sum += rang.Times * weight);
        }
        // The first fire stays outside the measurement, so that one-time allocations don't count.
        EventManager.Fire(this, new Rang(1));

        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 1000; i++) EventManager.Fire(this, new Rang(1));
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
        // The weights 0 to 9 add up to 45 a fire, and there was one fire before the 1000 measured
        // ones.
        Assert.Equal(45 * 1001, sum);
    }
}
