namespace Lumavale.Benchmarks;

/// <summary>Of the same run.</summary>
sealed class LongestHitch : Hitches
{
    public override string Name => "hitches: the longest frame that is not covered";

    protected override string Frames => "all that are seen";
}
