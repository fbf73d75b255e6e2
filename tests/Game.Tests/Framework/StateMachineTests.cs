/*
 * Tests StateMachine through the order of its callbacks. States made by Told write their enter,
 * update and exit calls to told, and Expect compares the list and empties it, so each Expect
 * covers only what happened since the one before. Changes come about in two ways: a tick takes a
 * transition whose condition holds, and ChangeState or ChangeStateAsync asks for one by name.
 * Nested machines, changes made inside hooks and async states build on both.
 */
using Lumavale.Tests;

namespace Lumavale.Framework;

public class StateMachineTests : GameTest
{
    readonly List<string> told = [];

    /// <summary>
    /// Without a payload the text would end in a blank, which Trim removes, so "enter B" is
    /// expected and not "enter B ".
    /// </summary>
    State Told(string name) => new(
        name, (_, payload) => told.Add($"enter {name} {payload}".Trim()), _ => told.Add($"update {name}"), _ => told.Add($"exit {name}"));

    /// <summary>
    /// The first name becomes the start state, so at least one is needed.
    /// </summary>
    StateMachine Machine(params string[] states)
    {
        var machine = new StateMachine("Machine");
        foreach (string state in states) machine.AddState(Told(state));
        return machine.SetStartState(states[0]);
    }

    void Expect(params string[] expected)
    {
        Assert.Equal(expected, told);
        told.Clear();
    }

    [Fact]
    public void A_tick_takes_global_transitions_first_and_updates_only_when_none_holds()
    {
        bool open = false;
        bool alarm = false;
        var alarmed = Told("Alarm");
        // Both ways out of A have the same condition. The one added first is taken, so C is never
        // entered.
        var machine = Machine("A", "B", "C")
            .AddTransition("A", "B", () => open, () => told.Add("first way"))
            .AddTransition("A", "C", () => open)
            .AddState(alarmed)
            .AddGlobalTransition(alarmed, () => alarm);

        machine.StartStateMachine("payload");
        machine.UpdateStateMachine();
        Expect("enter A payload", "update A");

        open = true;
        machine.UpdateStateMachine();
        // The tick that changes the state doesn't update the new one; B would get its first update
        // in the next tick.
        Expect("first way", "exit A", "enter B");

        alarm = true;
        machine.UpdateStateMachine();
        machine.UpdateStateMachine();
        // The alarm condition still holds in the second tick, but a global transition to the state
        // that is already current isn't taken again, so Alarm is updated.
        Expect("exit B", "enter Alarm", "update Alarm");
    }

    [Fact]
    public void An_asked_for_change_runs_every_callback_on_its_way_and_switches_once()
    {
        var gate = new TaskCompletionSource();
        // Conditions matter only to ticks. The change asked for below passes despite the false
        // condition, and runs the callbacks of both transitions from A to B before the single
        // switch.
        var machine = Machine("A", "B", "C")
            .AddTransition("A", "B", () => false, () => told.Add("one"))
            .AddTransition("A", "B", null, () => told.Add("two"))
            .AddTransition("B", "C", null, () => gate.Task);
        machine.StartStateMachine();
        told.Clear();

        machine.ChangeState("B", 7);
        Expect("one", "two", "exit A", "enter B 7");
        // The callback from B to C returns a task, which ChangeState can't wait for. It throws and
        // leaves the machine in B.
        Assert.Contains("async transition", Assert.Throws<InvalidOperationException>(() => machine.ChangeState("C")).Message);
        Assert.Equal(
            "No transition defined for state 'B' to 'A'", Assert.Throws<InvalidOperationException>(() => machine.ChangeState("A")).Message);

        var change = machine.ChangeStateAsync("C");
        // While the callback is pending, the machine stays in B and goes on updating it.
        machine.UpdateStateMachine();
        Expect("update B");
        gate.SetResult();
        StepUntil(change);
        Expect("exit B", "enter C");
    }

    [Fact]
    public void Nested_machines_start_anew_on_every_entry_and_leave_their_stale_state_first()
    {
        var root = Machine("Hub").AddState(new StateMachine("Level").AddState(Told("Play")).AddState(Told("Win")).AddTransition("Play", "Win").SetStartState("Play"));
        root.AddTransition("Hub", "Level").AddTransition("Level", "Hub");
        root.StartStateMachine();
        root.ChangeState("Level");
        ((StateMachine)root.CurrentState!).ChangeState("Win");
        Assert.Equal("Level.Win", root.CurrentStatePath);
        // IsInState looks only at the machine's own states, and Win belongs to the nested one.
        Assert.False(root.IsInState("Win"));
        told.Clear();

        root.ChangeState("Hub");
        Expect("exit Win", "enter Hub");
        root.ChangeState("Level");
        // Leaving Level called the exit hook of Win but kept Win as the nested machine's current
        // state. Entering again starts that machine anew, which exits Win a second time before it
        // enters Play.
        Expect("exit Hub", "exit Win", "enter Play");
    }

    [Fact]
    public void A_change_asked_for_by_an_enter_hook_runs_inside_the_first_one()
    {
        var machine = Machine("A", "C").AddState(new State("B", (owner, _) => owner.ChangeState("C")));
        machine.AddTransition("A", "B").AddTransition("B", "C");
        machine.StartStateMachine();
        told.Clear();
        machine.OnStateEntered += state => told.Add(state.Name);

        machine.ChangeState("B");
        Expect("exit A", "enter C", "C", "C"); // the event for "B" comes last, and passes the state that is current by then
        // The inner change from B to C is the last to set it, and the outer one doesn't put A back
        // when it ends.
        Assert.Equal("B", machine.PreviousState!.Name);
    }

    [Fact]
    public void An_async_state_moves_on_when_its_work_is_done_and_never_when_it_failed()
    {
        var work = new TaskCompletionSource();
        // The state gets a function and not a task, so each entry reads what work holds at that
        // time. That is why the new source below must be assigned before Load is entered again.
        var machine = Machine("Menu").AddAsyncState(new AsyncState("Load", () => work.Task), "Menu").AddTransition("Menu", "Load");
        machine.StartStateMachine();

        machine.ChangeState("Load");
        machine.UpdateStateMachine();
        Assert.True(machine.IsInState("Load"));
        work.SetResult();
        machine.UpdateStateMachine();
        Assert.True(machine.IsInState("Menu"));

        work = new TaskCompletionSource();
        machine.ChangeState("Load");
        work.SetException(new IOException("broken off"));
        Step(3);
        machine.UpdateStateMachine();
        // A failed task doesn't count as done: the machine stays in Load, and the error goes to
        // the log once.
        Assert.True(machine.IsInState("Load"));
        Assert.Contains("broken off", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void A_tick_in_which_nothing_happens_allocates_nothing()
    {
        // These states have no hooks, and both kinds of transition have a false condition, so a
        // tick runs all its checks without a change.
        var machine = new StateMachine("Machine").AddState(new State("A")).AddState(new State("B")).SetStartState("A").AddTransition("A", "B", () => false);
        machine.AddGlobalTransition(machine.States.Last(), () => false);
        machine.StartStateMachine();
        // One tick ahead of the measurement takes the one-time allocations.
        machine.UpdateStateMachine();

        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 1000; i++) machine.UpdateStateMachine();
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }
}
