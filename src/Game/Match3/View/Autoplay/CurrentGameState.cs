/*
 * Tells AutoplayService where the game is; states it doesn't recognise become Unknown.
 */
namespace Lumavale.Match3.View;

public enum CurrentGameState { Hub = 0, PreGame = 1, Match3 = 2, Unknown = 3 }
