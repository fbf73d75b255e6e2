using System.Numerics;

namespace Lumavale.Engine;

/// <summary>
/// Everything that can be seen, in the order in which it is drawn. That order is worked out anew only when it may have changed;
/// what is switched off, clear or out of view is passed over.
/// </summary>
static class DrawList
{
    static readonly List<Entry> entries = [];
    static readonly List<Scope> scopes = [];
    static readonly List<(SpriteMask Mask, Group Group)> masks = [];
    static readonly List<Group> groups = [];
    static readonly HashSet<Renderer> broken = [];
    static bool isSorted;
    static int sortedVersion, usedGroups;

    public static void MarkUnsorted() => isSorted = false;

    /// <summary>Draws what a camera sees. The painter has begun and knows the way from the world to its pixels.</summary>
    public static void Draw(Painter painter, Box view, List<string> layers)
    {
        Sort();
        RefreshScopes();
        int state = painter.Canvas.Save(), clip = -1;
        for (int i = 0; i < entries.Count; i++)
        {
            var entry = entries[i];
            if (!IsVisible(entry, view, layers, out var tint, out var bounds)) continue;
            int wanted = entry.Scope < 0 ? -1 : scopes[entry.Scope].Clip;
            if (wanted != clip)
            {
                painter.Canvas.RestoreToCount(state);
                painter.Canvas.Save();
                ClipTo(painter, clip = wanted);
            }
            if (entry.Renderer.Masking == Masking.None) Draw(painter, entry.Renderer, tint);
            else DrawMasked(painter, entry, tint, bounds);
        }
        painter.Canvas.RestoreToCount(state);
    }

    /// <summary>All renderers that take pointers at a point of the world and can be seen there, the topmost first.</summary>
    public static void FindPointerTargets(Vector2 point, List<Renderer> found)
    {
        Sort();
        RefreshScopes();
        for (int i = entries.Count - 1; i >= 0; i--)
        {
            var (renderer, _, scope, _) = entries[i];
            if (renderer.IsOn && renderer.TakesPointer(point) && (scope < 0 || IsInside(point, scopes[scope].Clip))) found.Add(renderer);
        }
    }

    static bool IsInside(Vector2 point, int scope)
    {
        while (scope >= 0)
        {
            var (component, parent, _, _) = scopes[scope];
            if (!component!.Area!.Value.Contains(component.Object.ToLocal(point))) return false;
            scope = parent < 0 ? -1 : scopes[parent].Clip;
        }
        return true;
    }

    // ---- One renderer ----

    static bool IsVisible(in Entry entry, Box view, List<string> layers, out Color tint, out Box bounds)
    {
        var renderer = entry.Renderer;
        (tint, bounds) = (renderer.Tint, default);
        if (!renderer.IsOn || layers.Count > 0 && !layers.Contains(entry.Layer ?? "")) return false;
        if (entry.Scope >= 0) tint = tint.WithAlpha(tint.A * scopes[entry.Scope].Opacity);
        if (tint.A <= 0) return false;
        bounds = renderer.Bounds.Transform(renderer.Object.LocalToWorld);
        return bounds.Overlaps(view);
    }

    static void Draw(Painter painter, Renderer renderer, Color tint)
    {
        int state = painter.Canvas.SaveCount;
        painter.Place(renderer.Object.LocalToWorld);
        painter.Material = renderer.Material;
        try { renderer.Draw(painter, tint); }
        catch (Exception error)
        {
            // It will fail again in the next frame: once is enough for the log.
            if (broken.Add(renderer)) EngineLog.Exception(error, $"Drawing {renderer}");
            painter.Canvas.RestoreToCount(state);
        }
    }

    /// <summary>Draws on a layer of its own, from which the masks take their part.</summary>
    static void DrawMasked(Painter painter, in Entry entry, Color tint, Box bounds)
    {
        bool isInside = entry.Renderer.Masking == Masking.VisibleInside, isTouched = false;
        foreach (var (mask, group) in masks) isTouched |= mask.Covers(bounds) && entry.Group.IsWithin(group);
        if (!isTouched)
        {
            if (!isInside) Draw(painter, entry.Renderer, tint);
            return;
        }
        painter.Place(Matrix3x2.Identity);
        using var layer = painter.Layer(bounds);
        Draw(painter, entry.Renderer, tint);
        painter.Place(Matrix3x2.Identity);
        using var cut = painter.Layer(bounds, isInside ? LayerUse.KeepInside : LayerUse.KeepOutside);
        painter.Material = null;
        foreach (var (mask, group) in masks)
        {
            if (!mask.Covers(bounds) || !entry.Group.IsWithin(group)) continue;
            painter.Place(mask.Object.LocalToWorld);
            mask.Draw(painter);
        }
    }

    static void ClipTo(Painter painter, int scope)
    {
        if (scope < 0) return;
        var (component, parent, _, _) = scopes[scope];
        if (parent >= 0) ClipTo(painter, scopes[parent].Clip);
        painter.Place(component!.Object.LocalToWorld);
        painter.ClipTo(component.Area!.Value, component.AreaCorners);
    }

    // ---- Scopes ----

    static void RefreshScopes()
    {
        for (int i = 0; i < scopes.Count; i++)
        {
            var scope = scopes[i]; // parents come before their children
            var (opacity, clip) = scope.Parent < 0 ? (1, -1) : (scopes[scope.Parent].Opacity, scopes[scope.Parent].Clip);
            if (scope.Component == null) clip = -1;
            else if (scope.Component.IsOn)
            {
                opacity *= scope.Component.OpacityBelow;
                if (scope.Component.Area != null) clip = i;
            }
            scopes[i] = scope with { Opacity = opacity, Clip = clip };
        }
    }

    // ---- Order ----

    static void Sort()
    {
        if (isSorted && sortedVersion == SceneObject.HierarchyVersion) return;
        (isSorted, sortedVersion) = (true, SceneObject.HierarchyVersion);
        entries.Clear();
        scopes.Clear();
        masks.Clear();
        broken.RemoveWhere(static r => !r.Exists());
        usedGroups = 0;
        var all = NewGroup(null);
        foreach (var root in Scenes.Roots) Collect(root, all, all, -1, null);
        Flatten(all);
    }

    static void Collect(SceneObject target, Group group, Group all, int scope, string? layer)
    {
        if (!target.IsActive) return;
        layer = target.Layer ?? layer;
        // What changes the place of everything here and below comes first, in whatever order the components stand.
        foreach (var component in target.Components)
        {
            if (component is DrawScope found) scope = AddScope(found, scope);
            else if (component is SortingGroup { IsOn: true } sorting)
            {
                if (sorting.SortsApart) scope = AddScope(null, scope);
                var above = sorting.SortsApart ? all : group;
                group = NewGroup(above);
                above.Items.Add(new Item(sorting.SortingLayer.Index, sorting.Order, above.Items.Count, default, group));
            }
        }
        foreach (var component in target.Components)
        {
            if (component is Renderer renderer) group.Items.Add(new Item(renderer.SortingLayer.Index, renderer.Order, group.Items.Count, new Entry(renderer, group, scope, layer), null));
            else if (component is SpriteMask mask) masks.Add((mask, group));
        }
        foreach (var child in target.Children) Collect(child, group, all, scope, layer);
    }

    static int AddScope(DrawScope? component, int parent)
    {
        scopes.Add(new Scope(component, parent, 1, -1));
        return scopes.Count - 1;
    }

    static void Flatten(Group group)
    {
        group.Items.Sort(static (a, b) =>
            a.Layer != b.Layer ? a.Layer.CompareTo(b.Layer) : a.Order != b.Order ? a.Order.CompareTo(b.Order) : a.Place.CompareTo(b.Place));
        foreach (var item in group.Items)
            if (item.Group != null) Flatten(item.Group);
            else entries.Add(item.Entry);
    }

    static Group NewGroup(Group? parent)
    {
        if (usedGroups == groups.Count) groups.Add(new Group());
        var group = groups[usedGroups++];
        group.Parent = parent;
        group.Items.Clear();
        return group;
    }

    readonly record struct Entry(Renderer Renderer, Group Group, int Scope, string? Layer);

    readonly record struct Item(int Layer, int Order, int Place, Entry Entry, Group? Group);

    /// <summary>With the opacity of all above it, and the nearest scope that clips. Without a component it ends the areas above.</summary>
    readonly record struct Scope(DrawScope? Component, int Parent, float Opacity, int Clip);

    sealed class Group
    {
        public readonly List<Item> Items = [];
        public Group? Parent;

        public bool IsWithin(Group other)
        {
            for (var group = this; group != null; group = group.Parent)
                if (group == other) return true;
            return false;
        }
    }
}
