using System.Reflection;

namespace Lumavale.Engine;

/// <summary>
/// Switches components on and off, and has a list for each frame hook: the components that override it, in the order in which they came on. A component that
/// came on in this frame is called from the next one on.
/// </summary>
static class ComponentHooks
{
    public static readonly HookList FixedStep = new(nameof(Component.OnFixedStep), static c => c.OnFixedStep());
    public static readonly HookList Update = new(nameof(Component.OnUpdate), static c => c.OnUpdate());
    public static readonly HookList Animate = new(nameof(Component.OnAnimate), static c => c.OnAnimate());
    public static readonly HookList LateUpdate = new(nameof(Component.OnLateUpdate), static c => c.OnLateUpdate());
    /// <summary>Each component leaves this list with its first call.</summary>
    public static readonly HookList Start = new(nameof(Component.OnStart), static c => c.OnStart());

    /// <summary>Creates the component if it never was, and switches it on or off, as its object and <see cref="Component.Enabled"/> say.</summary>
    public static void Refresh(Component component)
    {
        Create(component);
        if (!component.Object.IsActive) component.StopRoutines();
        if (component.Object.IsActive && component.Enabled && !component.IsDestroyed) TurnOn(component);
        else TurnOff(component);
    }

    public static void Create(Component component)
    {
        if (!component.Object.IsActive || component.IsDestroyed || (component.State & ComponentState.Created) != 0) return;
        component.State |= ComponentState.Created;
        Call(component, static c => c.OnCreate());
    }

    static void TurnOn(Component component)
    {
        if (component.IsOn) return;
        component.State |= ComponentState.On;
        component.FirstFrame = Time.Frame + 1;
        if ((component.State & ComponentState.Started) == 0) Start.Add(component);
        FixedStep.Add(component);
        Update.Add(component);
        Animate.Add(component);
        LateUpdate.Add(component);
        Call(component, static c => c.OnEnable());
    }

    public static void TurnOff(Component component)
    {
        if (!component.IsOn) return;
        component.State &= ~ComponentState.On;
        Start.Remove(component);
        FixedStep.Remove(component);
        Update.Remove(component);
        Animate.Remove(component);
        LateUpdate.Remove(component);
        Call(component, static c => c.OnDisable());
    }

    public static void Call(Component component, Action<Component> hook)
    {
        try { hook(component); }
        catch (Exception error) { EngineLog.Exception(error, component.ToString()); }
    }

    /// <summary>The components that override one hook and are on.</summary>
    public sealed class HookList(string method, Action<Component> hook)
    {
        readonly List<Component?> components = [];
        readonly Dictionary<Type, bool> overridden = [];
        bool hasGaps;

        public void Add(Component component)
        {
            if (IsOverriddenBy(component.GetType())) components.Add(component);
        }

        public void Remove(Component component)
        {
            if (!IsOverriddenBy(component.GetType())) return;
            int index = components.LastIndexOf(component); // what came on last mostly goes off first
            if (index < 0) return;
            components[index] = null;
            hasGaps = true;
        }

        public void Run()
        {
            for (int i = 0; i < components.Count; i++)
            {
                if (components[i] is { } component && component.FirstFrame <= Time.Frame) Call(component, hook);
            }
            CloseGaps();
        }

        public void RunOnce()
        {
            for (int i = 0; i < components.Count; i++)
            {
                if (components[i] is not { } component || component.FirstFrame > Time.Frame) continue;
                components[i] = null;
                hasGaps = true;
                component.State |= ComponentState.Started;
                Call(component, hook);
            }
            CloseGaps();
        }

        void CloseGaps()
        {
            if (!hasGaps) return;
            components.RemoveAll(static c => c == null);
            hasGaps = false;
        }

        bool IsOverriddenBy(Type type)
        {
            if (overridden.TryGetValue(type, out bool isOverridden)) return isOverridden;
            var found = type.GetMethod(method, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, [])!;
            isOverridden = found.DeclaringType != typeof(Component);
            overridden[type] = isOverridden;
            return isOverridden;
        }
    }
}
