namespace Lumavale.Match3.View;

/// <summary>No goal needs a pot's colour any more.</summary>
public readonly record struct PerfumeLocked;

/// <summary>A pot shows a hit.</summary>
/// <param name="FillAmount">The number of hits since the pot was last empty, below zero: -1, then -2.</param>
public readonly record struct PerfumeFilled(int FillAmount);

/// <summary>A full pot begins to spray.</summary>
public readonly record struct PerfumeSpray;
