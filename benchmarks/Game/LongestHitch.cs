namespace Lumavale.Benchmarks;

/// <summary>The longest frame of such a run.</summary>
sealed class LongestHitch : Hitches
{
    public override string Name => "hitches: the longest frame that is not covered";

    protected override string Frames => "all that are seen";
}
