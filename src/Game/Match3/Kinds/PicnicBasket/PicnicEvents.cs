namespace Lumavale.Match3.View;

/// <summary>A basket shows a hit.</summary>
public readonly record struct PicnicBasketHit;

/// <summary>A cake leaves its basket.</summary>
public readonly record struct PicnicCakeSpawn;

/// <summary>A cake has come to its place.</summary>
public readonly record struct PicnicCakeLand;
