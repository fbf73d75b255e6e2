namespace Lumavale.Benchmarks;

/// <summary>Like <see cref="Hitches"/>, but measures the longest frame.</summary>
sealed class LongestHitch : Hitches
{
    public override string Name => "hitches: the longest frame that is not covered";

    protected override string Frames => "all that are seen";
}
