namespace Lumavale.Utilities;

public static class EnumeratorUtilities
{
    /// <summary>Lets a loop walk a range: <c>foreach (int i in 2..5)</c> gives 2, 3 and 4.</summary>
    public static CustomIntEnumerator GetEnumerator(this Range range) => new(range);
}

public struct CustomIntEnumerator
{
    readonly int end;

    public CustomIntEnumerator(Range range)
    {
        if (range.Start.IsFromEnd || range.End.IsFromEnd) throw new NotSupportedException("A range that counts from the end has no numbers to walk");
        (Current, end) = (range.Start.Value - 1, range.End.Value - 1);
    }

    public int Current { get; private set; }

    public bool MoveNext() => ++Current <= end;
}
