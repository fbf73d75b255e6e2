using System.Numerics;

namespace Lumavale.Engine;

/// <summary>The layouts of one rectangle, and whether they have to run.</summary>
sealed class LayoutNode(UIRect rect)
{
    const int MostRounds = 20;
    static readonly List<LayoutNode> waitingNodes = [];
    static readonly Comparer<LayoutNode> byDepth = Comparer<LayoutNode>.Create(static (a, b) => a.depth.CompareTo(b.depth));
    static bool isPlacing;

    readonly UIRect rect = rect;
    readonly List<UILayout> layouts = [];
    Vector2 sizeAtRun;
    bool isWaiting;
    bool mustRun; // even if the size is still the same
    int depth;

    public void Add(UILayout layout)
    {
        // A rectangle takes its size before its children are placed in it.
        layouts.Insert(layout is UIFit ? 0 : layouts.Count, layout);
        Mark();
    }

    public void Remove(UILayout layout) => layouts.Remove(layout);

    /// <summary>Makes the layouts run if the rectangle's size has changed.</summary>
    public void Check()
    {
        if (isWaiting || layouts.Count == 0) return;
        isWaiting = true;
        waitingNodes.Add(this);
    }

    /// <summary>Makes the layouts of this rectangle and of all above it run again. Called when the contents have changed and may need another size.</summary>
    public void Mark()
    {
        for (var node = this; node != null; node = node.Above)
        {
            node.mustRun = true;
            node.Check();
        }
    }

    /// <summary>Called when a child was resized. Runs the layouts again, unless one of them did it.</summary>
    public void ChildResized()
    {
        if (!isPlacing) Mark();
    }

    public void Apply(int axis)
    {
        foreach (var layout in layouts) layout.Apply(axis);
    }

    /// <summary>Puts a child at a distance from the left (axis 0) or upper (axis 1) edge of its parent.</summary>
    public static void Place(UIRect child, int axis, float start, float size)
    {
        isPlacing = true;
        float anchor = axis == 0 ? 0 : 1; // the left or the upper edge
        float pivot = axis == 0 ? child.Pivot.X : 1 - child.Pivot.Y;
        var min = child.AnchorMin;
        var max = child.AnchorMax;
        var sizeDelta = child.SizeDelta;
        var at = child.AnchoredPosition;
        min[axis] = max[axis] = anchor;
        sizeDelta[axis] = size;
        at[axis] = (start + pivot * size) * (axis == 0 ? 1 : -1);
        child.Anchors = new Anchors(min, max);
        child.SizeDelta = sizeDelta;
        child.AnchoredPosition = at;
        isPlacing = false;
    }

    public static void RunAll()
    {
        int done = 0;
        for (int round = 0; done < waitingNodes.Count; round++)
        {
            if (round == MostRounds)
            {
                EngineLog.Warning($"These layouts never agree: {string.Join(", ", waitingNodes.Skip(done).Select(n => n.rect))}");
                break;
            }
            // Parents first: they decide the size of what lies in them.
            int end = waitingNodes.Count;
            for (int i = done; i < end; i++) waitingNodes[i].depth = Depth(waitingNodes[i].rect.Object);
            waitingNodes.Sort(done, end - done, byDepth);
            for (; done < end; done++) waitingNodes[done].Run();
        }
        foreach (var node in waitingNodes) node.isWaiting = false; // after the warning, some still wait
        waitingNodes.Clear();
    }

    void Run()
    {
        isWaiting = false;
        if (layouts.Count == 0 || (!mustRun && rect.Size == sizeAtRun)) return;
        mustRun = false;
        try
        {
            Apply(0);
            Apply(1);
        }
        catch (Exception error) { EngineLog.Exception(error, $"Layout of {rect}"); }
        sizeAtRun = rect.Size;
    }

    LayoutNode? Above => rect.Object.Parent?.Rect?.Layout;

    static int Depth(SceneObject target)
    {
        int depth = 0;
        for (var above = target.Parent; above != null; above = above.Parent) depth++;
        return depth;
    }
}
