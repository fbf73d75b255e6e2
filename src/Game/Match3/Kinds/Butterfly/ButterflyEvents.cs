/*
 * Signals, without further data, that a butterfly's climb or fall begins.
 */
namespace Lumavale.Match3.View;

public readonly record struct ButterflyMoveUpEvent;

public readonly record struct ButterflyMoveDownEvent;
