using System.Numerics;

namespace Lumavale.Engine;

/// <summary>
/// All renderers in the order in which they are drawn. The order is worked out again only when it may have changed. Renderers that are switched off,
/// transparent or out of view are skipped.
/// </summary>
static class DrawList
{
    static readonly List<Entry> entries = [];
    /// <summary>Entries refer to their mask, and masks to the one around them, by its index here; -1 stands for none.</summary>
    static readonly List<(UIMask Mask, int Above)> masks = [];
    static readonly List<(SpriteMask Mask, Group Group)> spriteMasks = [];
    static readonly List<Group> groups = [];
    static readonly HashSet<Renderer> brokenRenderers = [];
    static bool isSorted;
    static int sortedVersion, usedGroups;

    public static void MarkUnsorted() => isSorted = false;

    /// <summary>Sets a field that the order depends on.</summary>
    public static void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        MarkUnsorted();
    }

    /// <summary>Draws what a camera sees. <see cref="Painter.Begin"/> and <see cref="Painter.Look"/> come before.</summary>
    public static void Draw(Painter painter, Box view, List<string> layers)
    {
        Sort();
        int mask = -1;
        for (int i = 0; i < entries.Count; i++)
        {
            var entry = entries[i];
            Color tint;
            Box bounds;
            try
            {
                if (!IsVisible(entry, view, layers, out tint, out bounds)) continue;
            }
            catch (Exception error)
            {
                Report(entry.Renderer, error);
                continue;
            }
            if (entry.Mask != mask)
            {
                CloseMask(painter, mask);
                mask = entry.Mask;
                OpenMask(painter, mask);
            }
            if (entry.Renderer.Masking == Masking.None) Draw(painter, entry.Renderer, tint);
            else DrawMasked(painter, entry, tint, bounds);
        }
        CloseMask(painter, mask);
    }

    /// <summary>All renderers that take pointers at a point of the world, the topmost first. Transparent ones count, masked ones don't.</summary>
    public static void FindPointerTargets(Vector2 point, List<Renderer> found)
    {
        Sort();
        for (int i = entries.Count - 1; i >= 0; i--)
        {
            var (renderer, _, fade, mask, _) = entries[i];
            if (!renderer.IsOn || !renderer.TakesPointer(point)) continue;
            bool stopsPointers = fade == null || fade.StopsPointers;
            if (stopsPointers && IsSeenThroughMasks(mask, point)) found.Add(renderer);
        }
    }

    static bool IsSeenThroughMasks(int index, Vector2 point)
    {
        for (; index >= 0; index = masks[index].Above)
        {
            var mask = masks[index].Mask;
            if (mask.Rect.Contains(mask.Object.ToLocal(point)) == mask.Inverted) return false;
        }
        return true;
    }

    // ---- One renderer ----

    static bool IsVisible(in Entry entry, Box view, List<string> layers, out Color tint, out Box bounds)
    {
        var renderer = entry.Renderer;
        tint = renderer.Tint;
        bounds = default;
        if (!renderer.IsOn || (layers.Count > 0 && !layers.Contains(entry.Layer ?? ""))) return false;
        if (entry.Fade is { } fade)
        {
            float light = fade.TotalBrightness;
            tint *= new Color(light, light, light, fade.TotalOpacity);
        }
        if (tint.A <= 0) return false;
        bounds = renderer.Bounds.Transform(renderer.Pose);
        return bounds.Overlaps(view);
    }

    static void Draw(Painter painter, Renderer renderer, Color tint)
    {
        int state = painter.Canvas.SaveCount;
        painter.Place(renderer.Pose);
        painter.Material = renderer.Material;
        painter.Values = renderer.Values;
        try { renderer.Draw(painter, tint); }
        catch (Exception error)
        {
            Report(renderer, error);
            painter.Restore(state);
        }
    }

    /// <summary>Logs only the first error of a renderer, as it will fail again in each frame.</summary>
    static void Report(Renderer renderer, Exception error)
    {
        if (brokenRenderers.Add(renderer)) EngineLog.Exception(error, $"Drawing {renderer}");
    }

    // ---- Masks ----

    static void DrawMasked(Painter painter, in Entry entry, Color tint, Box bounds)
    {
        var touchingMasks = ListPool<SpriteMask>.Take();
        bool isInside = entry.Renderer.Masking == Masking.VisibleInside;
        bool isPlain = true;
        foreach (var (mask, group) in spriteMasks)
            if (mask.Touches(bounds) && entry.Group.IsWithin(group))
            {
                touchingMasks.Add(mask);
                isPlain &= mask.IsPlain;
            }
        if (touchingMasks.Count == 0)
        {
            if (!isInside) Draw(painter, entry.Renderer, tint);
        }
        else if (isPlain && (touchingMasks.Count == 1 || !isInside)) // clips can't show what lies inside any of several masks
        {
            int state = painter.Canvas.SaveCount;
            foreach (var mask in touchingMasks)
            {
                painter.Place(mask.Object.LocalToWorld);
                painter.SaveAndClip(mask.Box, corners: default, inverted: !isInside);
            }
            Draw(painter, entry.Renderer, tint);
            painter.Restore(state);
        }
        else DrawOnLayer(painter, entry.Renderer, tint, bounds, touchingMasks, isInside);
        ListPool<SpriteMask>.Return(touchingMasks);
    }

    /// <summary>Draws on a separate layer and lets the masks cut parts out of it.</summary>
    static void DrawOnLayer(Painter painter, Renderer renderer, Color tint, Box bounds, List<SpriteMask> touchingMasks, bool isInside)
    {
        painter.Place(Matrix3x2.Identity);
        using var layer = painter.Layer(bounds);
        Draw(painter, renderer, tint);
        painter.Place(Matrix3x2.Identity);
        using var cut = painter.Layer(bounds, isInside ? LayerUse.KeepInside : LayerUse.KeepOutside);
        painter.Material = null;
        foreach (var mask in touchingMasks)
        {
            painter.Place(mask.Object.LocalToWorld);
            mask.Draw(painter);
        }
    }

    /// <summary>Begins a mask and those above it: what follows is seen only through them.</summary>
    static void OpenMask(Painter painter, int index)
    {
        if (index < 0) return;
        var (mask, above) = masks[index];
        OpenMask(painter, above);
        painter.Place(mask.Object.LocalToWorld);
        if (!mask.Shape.Exists()) painter.SaveAndClip(mask.Rect, mask.Corners, mask.Inverted);
        else painter.SaveLayer(mask.Inverted ? null : mask.Rect);
    }

    static void CloseMask(Painter painter, int index)
    {
        if (index < 0) return;
        var (mask, above) = masks[index];
        if (mask.Shape.Exists())
        {
            painter.Place(mask.Object.LocalToWorld);
            painter.Material = null;
            using (painter.Layer(mask.Rect, mask.Inverted ? LayerUse.KeepOutside : LayerUse.KeepInside)) painter.DrawSliced(mask.Shape, mask.Rect, Color.White);
            painter.Restore(painter.Canvas.SaveCount - 1); // ends the layer; the next line ends its clip
        }
        painter.Restore(painter.Canvas.SaveCount - 1);
        CloseMask(painter, above);
    }

    // ---- Order ----

    static void Sort()
    {
        if (isSorted && sortedVersion == SceneObject.HierarchyVersion) return;
        isSorted = true;
        sortedVersion = SceneObject.HierarchyVersion;
        entries.Clear();
        masks.Clear();
        spriteMasks.Clear();
        brokenRenderers.RemoveWhere(static r => !r.Exists());
        // All groups are emptied: one that is not needed this time would keep its renderers in memory.
        for (; usedGroups > 0; usedGroups--) groups[usedGroups - 1].Items.Clear();
        var all = NewGroup(null);
        foreach (var root in Scenes.Roots) Collect(root, new Place(all, Fade: null, Mask: -1, Layer: null), all);
        Flatten(all);
    }

    static void Collect(SceneObject target, Place place, Group all)
    {
        if (!target.IsActive) return;
        if (target.Layer != null) place.Layer = target.Layer;
        // Components that affect everything here and below come first, wherever they stand in the list.
        foreach (var component in target.Components)
        {
            if (!component.IsOn) continue;
            if (component is SortingGroup sorting)
            {
                var above = sorting.SortsApart ? all : place.Group;
                if (sorting.SortsApart) place.Mask = -1;
                place.Group = NewGroup(above);
                above.Items.Add(new Item(sorting.SortingLayer.Index, sorting.Order, above.Items.Count, Entry: default, place.Group));
            }
            else if (component is UIGroup fade) place.Fade = fade;
        }
        foreach (var component in target.Components)
        {
            if (component is Renderer renderer)
            {
                var entry = new Entry(renderer, place.Group, place.Fade, place.Mask, place.Layer);
                place.Group.Items.Add(new Item(renderer.SortingLayer.Index, renderer.Order, place.Group.Items.Count, entry, Group: null));
            }
            else if (component is SpriteMask mask) spriteMasks.Add((mask, place.Group));
        }
        if (target.Get<UIMask>() is { IsOn: true } uiMask)
        {
            masks.Add((uiMask, place.Mask));
            place.Mask = masks.Count - 1;
        }
        foreach (var child in target.Children) Collect(child, place, all);
    }

    static void Flatten(Group group)
    {
        group.Items.Sort(static (a, b) =>
            a.SortingLayer != b.SortingLayer ? a.SortingLayer.CompareTo(b.SortingLayer)
            : a.Order != b.Order ? a.Order.CompareTo(b.Order)
            : a.Index.CompareTo(b.Index));
        foreach (var item in group.Items)
            if (item.Group != null) Flatten(item.Group);
            else entries.Add(item.Entry);
    }

    static Group NewGroup(Group? parent)
    {
        if (usedGroups == groups.Count) groups.Add(new Group());
        var group = groups[usedGroups++];
        group.Parent = parent;
        return group;
    }

    /// <summary>What the renderers at one place in the scene have in common.</summary>
    record struct Place(Group Group, UIGroup? Fade, int Mask, string? Layer);

    readonly record struct Entry(Renderer Renderer, Group Group, UIGroup? Fade, int Mask, string? Layer);

    readonly record struct Item(int SortingLayer, int Order, int Index, Entry Entry, Group? Group);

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
