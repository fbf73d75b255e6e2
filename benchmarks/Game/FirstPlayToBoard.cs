namespace Lumavale.Benchmarks;

/// <summary>The first level after a start, for which screens and pools must be created.</summary>
sealed class FirstPlayToBoard : PlayToBoard
{
    public override string Name => "level: the same for the first one after a start";

    protected override int Runs => 1;
}
