namespace Lumavale.Match3.View;

/// <summary>The petals that a bush throws around itself, one for each place of a grid: row by row, from the upper left.</summary>
public sealed class Bush_PetalScatterEffect : Component
{
    public required List<SceneObject> PetalPositions { get; set; }

    public int XCount { get; set; } = 4;

    public int YCount { get; set; } = 4;

    /// <summary>Shows the petals of these places only.</summary>
    public void Setup(bool[,] enabledPositions)
    {
        if (XCount * YCount != PetalPositions.Count) throw new InvalidOperationException("Invalid petal positions setups!");
        if (enabledPositions.GetLength(0) != XCount || enabledPositions.GetLength(1) != YCount)
            throw new InvalidOperationException("Incorrect position 2D array!");
        for (int i = 0; i < PetalPositions.Count; i++) PetalPositions[i].SetActive(enabledPositions[i % XCount, i / XCount]);
    }
}
