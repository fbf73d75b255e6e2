namespace Lumavale.Match3.View;

public readonly record struct LightBulbBoxShatteredEvent;
