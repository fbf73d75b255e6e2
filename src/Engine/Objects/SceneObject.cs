using System.Numerics;

namespace Lumavale.Engine;

/// <summary>
/// A node of the scene: a name, a pose, children, components. X runs right, y runs up, angles are degrees counter-clockwise.
/// An object made by an author is a template: it is not part of any scene, none of its hooks run, and <see cref="Instantiate"/> makes live copies of it.
/// </summary>
public sealed class SceneObject : EngineObject
{
    readonly List<SceneObject> children = [];
    readonly List<Component> components = [];
    Matrix3x2 world = Matrix3x2.Identity;
    bool isWorldStale = true;
    Vector2 position;

    /// <param name="parent">Null for a root of the current scene.</param>
    public SceneObject(string name, SceneObject? parent = null)
    {
        Name = name;
        IsTemplate = parent?.IsTemplate ?? false;
        if (parent != null) Attach(parent);
        else Scenes.Add(this);
        IsActive = !IsTemplate && (parent?.IsActive ?? true);
    }

    SceneObject(string name, bool isTemplate)
    {
        Name = name;
        IsTemplate = isTemplate;
    }

    /// <summary>The root of a new template.</summary>
    public static SceneObject NewTemplate(string name) => new(name, isTemplate: true);

    public bool IsTemplate { get; private set; }

    // ---- Family ----

    /// <summary>Null for a root.</summary>
    [NotAuthored]
    public SceneObject? Parent { get; private set; }

    public IReadOnlyList<SceneObject> Children => children;

    public SceneObject Root => Parent?.Root ?? this;

    /// <summary>Place among the children of the parent; later ones are drawn above earlier ones.</summary>
    [NotAuthored]
    public int SiblingIndex
    {
        get => Parent?.children.IndexOf(this) ?? Scenes.IndexOf(this);
        set
        {
            if (Parent == null) return;
            int index = Math.Clamp(value, 0, Parent.children.Count - 1);
            if (Parent.children[index] == this) return;
            Parent.children.Remove(this);
            Parent.children.Insert(index, this);
            FamilyChanged(Parent);
        }
    }

    /// <summary>
    /// Grows whenever an object is added, moved, switched or removed in the tree, or a component is added or removed. Whatever was worked out from their order
    /// is then outdated.
    /// </summary>
    public static int HierarchyVersion { get; private set; }

    /// <summary>Moves the object to another parent, or to the roots of the scene when <paramref name="parent"/> is null.</summary>
    /// <param name="keepWorldPose">True to stay where it is on the screen; false to keep the local pose.</param>
    public void SetParent(SceneObject? parent, bool keepWorldPose = true)
    {
        if (parent == Parent) return;
        for (var above = parent; above != null; above = above.Parent)
            if (above == this) throw new InvalidOperationException($"{this} can't become a child of itself");

        var (worldPosition, worldRotation, worldScale) = keepWorldPose ? (Position, Rotation, Scale) : default;
        Detach();
        if (parent != null) Attach(parent);
        else if (!IsTemplate) Scenes.Add(this);
        MarkMoved();
        if (keepWorldPose)
        {
            Position = worldPosition;
            Rotation = worldRotation;
            Scale = worldScale;
        }
        RefreshActive();
    }

    public SceneObject Child(int index) => children[index];

    /// <summary>The descendant at a path of names ("Card/Title"), active or not; null when there is no such object.</summary>
    public SceneObject? Find(string path)
    {
        var found = this;
        foreach (string part in path.Split('/'))
        {
            found = found.children.Find(c => c.Name == part);
            if (found == null) return null;
        }
        return found;
    }

    /// <summary>The first descendant with this name, parents before their children; active or not.</summary>
    public SceneObject? FindDeep(string name)
    {
        foreach (var child in children)
            if (child.Name == name) return child;
        foreach (var child in children)
            if (child.FindDeep(name) is { } found) return found;
        return null;
    }

    void Attach(SceneObject parent)
    {
        Parent = parent;
        parent.children.Add(this);
        FamilyChanged(parent);
    }

    void Detach()
    {
        if (Parent != null) Parent.children.Remove(this);
        else Scenes.Remove(this);
        FamilyChanged(Parent);
        Parent = null;
    }

    static void FamilyChanged(SceneObject? parent)
    {
        HierarchyVersion++;
        parent?.Rect?.Layout?.Mark();
    }

    // ---- Activation ----

    /// <summary>The object's own switch; it is active only when all its parents are switched on too.</summary>
    [Authored("Active")]
    public bool ActiveSelf
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            RefreshActive();
        }
    } = true;

    /// <summary>True when the object and all its parents are switched on.</summary>
    public bool IsActive { get; private set; }

    public void SetActive(bool active) => ActiveSelf = active;

    /// <summary>
    /// Updates <see cref="IsActive"/> in the whole tree, then creates all new components, then switches all components on or off. Hooks may move, switch or
    /// destroy any object meanwhile.
    /// </summary>
    void RefreshActive()
    {
        bool isLive = !IsTemplate && !IsDestroyed;
        bool active = isLive && ActiveSelf && (Parent?.IsActive ?? true);
        if (active == IsActive) return;
        var affected = ListPool<Component>.Take();
        Mark(active, affected);
        FamilyChanged(Parent);
        if (active)
            foreach (var component in affected) ComponentHooks.Create(component);
        foreach (var component in affected) ComponentHooks.Refresh(component);
        ListPool<Component>.Return(affected);
    }

    void Mark(bool active, List<Component> affected)
    {
        IsActive = active;
        affected.AddRange(components);
        foreach (var child in children)
            if (child.ActiveSelf && child.IsActive != active) child.Mark(active, affected);
    }

    // ---- Components ----

    public IReadOnlyList<Component> Components => components;

    public T Add<T>() where T : Component => (T)Add(typeof(T));

    public Component Add(Type type)
    {
        var component = (Component)TypeTable.Create(type);
        Add(component);
        return component;
    }

    internal void Add(Component component)
    {
        component.Object = this;
        components.Add(component);
        HierarchyVersion++;
        if (component is UIRect rect)
        {
            Rect = rect;
            MarkMoved();
        }
        if (IsActive) ComponentHooks.Refresh(component);
    }

    internal void Detach(Component component)
    {
        components.Remove(component);
        HierarchyVersion++;
        if (component == Rect) Rect = null;
    }

    /// <summary>The first component that is a <typeparamref name="T"/> (a class or an interface).</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found) return found;
        return null;
    }

    public T GetOrAdd<T>() where T : Component => Get<T>() ?? Add<T>();

    /// <summary>The first <typeparamref name="T"/> on this object or below it, parents before children; inactive children only when asked for.</summary>
    public T? GetBelow<T>(bool includeInactive = false) where T : class
    {
        if (Get<T>() is { } own) return own;
        foreach (var child in children)
            if ((includeInactive || child.ActiveSelf) && child.GetBelow<T>(includeInactive) is { } found) return found;
        return null;
    }

    /// <summary>Every <typeparamref name="T"/> on this object and below it, in the order in which it would be drawn.</summary>
    public List<T> GetAllBelow<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        Collect(found, includeInactive);
        return found;
    }

    internal void Collect<T>(List<T> found, bool includeInactive) where T : class
    {
        foreach (var component in components)
            if (component is T match) found.Add(match);
        foreach (var child in children)
            if (includeInactive || child.ActiveSelf) child.Collect(found, includeInactive);
    }

    /// <summary>The nearest <typeparamref name="T"/> on this object or above it.</summary>
    public T? GetAbove<T>() where T : class => Get<T>() ?? Parent?.GetAbove<T>();

    /// <summary>Decides which cameras see it and all below it; null for the parent's layer.</summary>
    public string? Layer { get; set => DrawList.Set(ref field, value); }

    // ---- Pose ----

    /// <summary>The rectangle of an object in the user interface, which then decides the position; null for other objects.</summary>
    [NotAuthored]
    public UIRect? Rect { get; private set; }

    [Authored("At")]
    public Vector2 LocalPosition
    {
        get => Rect == null ? position : Rect.PositionInParent;
        set
        {
            if (Rect != null) Rect.PositionInParent = value;
            else if (position != value)
            {
                position = value;
                MarkMoved();
            }
        }
    }

    [Authored("Rotation")]
    public float LocalRotation
    {
        get;
        set
        {
            RotationBeforeAnimation = null;
            if (field == value) return;
            field = value;
            MarkMoved();
        }
    }

    [Authored("Scale")]
    public Vector2 LocalScale
    {
        get;
        set
        {
            ScaleBeforeAnimation = null;
            if (field == value) return;
            field = value;
            MarkMoved();
        }
    } = Vector2.One;

    public Matrix3x2 LocalToWorld
    {
        get
        {
            if (!isWorldStale) return world;
            isWorldStale = false;
            var at = LocalPosition;
            var (sin, cos) = LocalRotation == 0 ? (0f, 1f) : MathF.SinCos(LocalRotation * (MathF.PI / 180));
            world = new Matrix3x2(LocalScale.X * cos, LocalScale.X * sin, -LocalScale.Y * sin, LocalScale.Y * cos, at.X, at.Y);
            if (Parent != null) world *= Parent.LocalToWorld;
            return world;
        }
    }

    /// <summary>The <see cref="LocalScale"/> without what an animator is doing to it. Other code that scales the object starts from here.</summary>
    public Vector2 RestScale => ScaleBeforeAnimation ?? LocalScale;

    internal Vector2? ScaleBeforeAnimation { get; set; }

    /// <summary>The <see cref="LocalRotation"/> without what an animator is doing to it.</summary>
    public float RestRotation => RotationBeforeAnimation ?? LocalRotation;

    internal float? RotationBeforeAnimation { get; set; }

    [NotAuthored]
    public Vector2 Position
    {
        get => LocalToWorld.Translation;
        set => LocalPosition = Parent == null ? value : Parent.ToLocal(value);
    }

    [NotAuthored]
    public float Rotation
    {
        get => LocalRotation + (Parent?.Rotation ?? 0);
        set => LocalRotation = value - (Parent?.Rotation ?? 0);
    }

    /// <summary>Product of all scales up to the root; exact as long as no rotated object stands below an unevenly scaled one.</summary>
    [NotAuthored]
    public Vector2 Scale
    {
        get => LocalScale * (Parent?.Scale ?? Vector2.One);
        set
        {
            var above = Parent?.Scale ?? Vector2.One;
            LocalScale = new Vector2(above.X == 0 ? value.X : value.X / above.X, above.Y == 0 ? value.Y : value.Y / above.Y);
        }
    }

    public Vector2 ToWorld(Vector2 local) => Vector2.Transform(local, LocalToWorld);

    /// <summary>The point in this object's own coordinates; zero when the object is scaled to nothing.</summary>
    public Vector2 ToLocal(Vector2 world) => Matrix3x2.Invert(LocalToWorld, out var inverse) ? Vector2.Transform(world, inverse) : Vector2.Zero;

    /// <summary>Marks the poses of this object and of all below it as outdated. Each is computed again when it is next read.</summary>
    internal void MarkMoved()
    {
        if (isWorldStale && Rect is null or { IsStale: true }) return; // all below are marked, too
        isWorldStale = true;
        Rect?.MarkStale();
        foreach (var child in children) child.MarkMoved();
    }

    // ---- Life ----

    /// <summary>
    /// A live copy with all its children, components and authored values; references inside the tree point to the copies.
    /// It is placed under <paramref name="parent"/> with the local pose of the original, its name gets "(Clone)" added.
    /// </summary>
    /// <param name="active">False to leave the copy switched off, so that nothing of it runs yet; null for the original's own switch.</param>
    public SceneObject Instantiate(SceneObject? parent = null, bool? active = null) => TreeCopy.Make(this, parent, active ?? ActiveSelf);

    /// <summary>Turns a template into a live object, which is not part of a scene yet.</summary>
    internal void ComeAlive()
    {
        IsTemplate = false;
        foreach (var child in children) child.ComeAlive();
    }

    internal void EnterScene()
    {
        Scenes.Add(this);
        RefreshActive();
    }

    /// <summary>Destroys the object and all below it at once. All disable hooks run first, then the destroy hooks.</summary>
    public void Destroy()
    {
        if (IsDestroyed) return;
        ActiveSelf = false;
        Detach();
        End();
    }

    void End()
    {
        IsDestroyed = true;
        foreach (var component in components.ToArray()) component.End();
        foreach (var child in children.ToArray())
            if (child.Parent == this) child.End(); // a hook may have moved it away
    }
}
