namespace Lumavale.Engine;

/// <summary>Calls methods of components: <c>&lt;Call At=".2" Do="#Lid.FlyOff; #.Open(gold)"/&gt;</c>.</summary>
public sealed class CallStep : AnimatorStep
{
    public required EventList Do { get; set; }

    protected internal override void Pass() => Do.Invoke();
}
