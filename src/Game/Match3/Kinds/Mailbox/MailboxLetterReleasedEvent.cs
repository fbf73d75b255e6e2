using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>A letter has left its mailbox and can fly on from <c>LetterPosition</c>, a place in the world.</summary>
public readonly record struct MailboxLetterReleasedEvent(
    Vector2 LetterPosition, Tile Tile, SceneObject_TileViewData TileViewData, Animator Animator, BoardController BoardController);
