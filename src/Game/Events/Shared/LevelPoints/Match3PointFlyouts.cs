using System.Numerics;

namespace Lumavale.Events;

/// <summary>The <see cref="CascadeEventMatch3Points"/> of one board: each stays for two seconds, and none lies on another.</summary>
/// <param name="dress">Gives a fly-out its picture.</param>
public sealed class Match3PointFlyouts(SceneObject template, SceneObject parent, Action<CascadeEventMatch3Points>? dress = null)
{
    const float SecondsShown = 2, CellsApart = 1;

    readonly SceneObjectRecycler pointRecycler = new(template, parent);
    readonly List<CascadeEventMatch3Points> spawnedCascadePointObjects = [];
    readonly Dictionary<object, List<Vector2>> gatheredPositions = [];
    bool isCleanedUp;

    public void ShowPointGain(Vector2 position, int amount) => Show(position, amount).Forget(nameof(Match3PointFlyouts));

    public void ShowPointGain(IReadOnlyCollection<Vector2> positions, int amount) =>
        ShowPointGain(positions.Aggregate(Vector2.Add) / positions.Count, amount);

    /// <summary>All that is destroyed in this frame is shown as one number.</summary>
    public void Gather(Vector2 position) => Gather(position, this, () => Wait.NextFrame().AsTask());

    /// <summary>All that comes from one source is shown as one number, after a wait that begins with the first.</summary>
    public void Gather(Vector2 position, object source, Func<Task> wait)
    {
        if (gatheredPositions.TryGetValue(source, out var positions))
        {
            positions.Add(position);
            return;
        }
        positions = [position];
        gatheredPositions[source] = positions;
        CombineTileDestroyPointGain(positions).Forget(nameof(Match3PointFlyouts));

        async Task CombineTileDestroyPointGain(List<Vector2> all)
        {
            try { await wait(); }
            finally { gatheredPositions.Remove(source); }
            ShowPointGain(all, all.Count);
        }
    }

    /// <summary>Removes all numbers. Later ones are not shown.</summary>
    public void Cleanup()
    {
        isCleanedUp = true;
        pointRecycler.DestroyAll();
    }

    async Task Show(Vector2 position, int amount)
    {
        if (isCleanedUp || !pointRecycler.IsValid) return;
        var points = pointRecycler.GetNew().Get<CascadeEventMatch3Points>()!;
        points.Object.Position = position;
        points.Object.Child(0).LocalPosition = Vector2.Zero;
        points.SetCount(amount);
        dress?.Invoke(points);
        // Each step leads at least a little to the right, so that the search for a free place ends.
        while (spawnedCascadePointObjects.Find(other => Vector2.Distance(Seen(other), Seen(points)) < CellsApart) is { } inTheWay)
            points.Object.Position += new Vector2(MathF.Max(CellsApart - (Seen(inTheWay).X - Seen(points).X), CellsApart / 100), 0);

        spawnedCascadePointObjects.Add(points);
        await Wait.Seconds(SecondsShown);
        spawnedCascadePointObjects.Remove(points);
        if (!isCleanedUp) pointRecycler.Release(points.Object);

        static Vector2 Seen(CascadeEventMatch3Points each) => each.Object.Child(0).Position;
    }
}
