using System.Collections;

namespace Lumavale.Engine;

/// <summary>
/// A part of a <see cref="SceneObject"/>. Its public fields and settable properties are what an author fills in.
/// Hooks run in this order: <see cref="OnCreate"/> once, when the object is active for the first time and all references of its template are in place;
/// <see cref="OnEnable"/> each time it comes on; <see cref="OnStart"/> once and <see cref="OnUpdate"/> (with its siblings at other points of the frame)
/// from the next frame on;
/// <see cref="OnDisable"/> each time it goes off; <see cref="OnDestroy"/> if it was ever created.
/// An error in a hook is logged and leaves all others running.
/// </summary>
public abstract class Component : EngineObject
{
    internal ComponentState State;
    internal int FirstFrame; // the frame after the component last came on
    internal List<Routine>? Routines;

    /// <summary>The object this is a part of; null only while the component is being made.</summary>
    [NotAuthored]
    public SceneObject Object { get; internal set; } = null!;

    [NotAuthored]
    public override string Name { get => Object?.Name ?? ""; set => Object.Name = value; }

    /// <summary>False when the component is neither updated nor drawn; its object goes on.</summary>
    public bool Enabled
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (Object != null) ComponentHooks.Refresh(this);
        }
    } = true;

    /// <summary>True when it is enabled, created and on an active object.</summary>
    [NotAuthored]
    public bool IsOn => (State & ComponentState.On) != 0;

    protected internal virtual void OnCreate() { }
    protected internal virtual void OnEnable() { }
    protected internal virtual void OnStart() { }
    protected internal virtual void OnFixedStep() { }
    protected internal virtual void OnUpdate() { }
    protected internal virtual void OnAnimate() { }
    protected internal virtual void OnLateUpdate() { }
    protected internal virtual void OnDisable() { }
    protected internal virtual void OnDestroy() { }

    /// <summary>Takes this component off its object; the object stays.</summary>
    public void Destroy()
    {
        if (IsDestroyed) return;
        Object.Detach(this);
        End();
    }

    /// <summary>Steps an iterator frame by frame for as long as the object is active; see <see cref="Routine"/>.</summary>
    public Routine StartRoutine(IEnumerator steps)
    {
        var routine = new Routine(steps);
        if (!Object.IsActive || IsDestroyed) routine.Stop();
        else
        {
            (Routines ??= []).Add(routine);
            _ = routine.Run(this);
        }
        return routine;
    }

    internal void StopRoutines()
    {
        while (Routines is [.., var last])
        {
            Routines.Remove(last);
            last.Stop();
        }
    }

    public T? Get<T>() where T : class => Object.Get<T>();

    /// <summary>Does nothing the second time: hooks that run meanwhile may destroy the component again.</summary>
    internal void End()
    {
        if (IsDestroyed) return;
        IsDestroyed = true;
        ComponentHooks.TurnOff(this);
        StopRoutines();
        if ((State & ComponentState.Created) != 0) ComponentHooks.Call(this, static c => c.OnDestroy());
    }
}

[Flags]
enum ComponentState : byte { None = 0, Created = 1, On = 2, Started = 4 }
