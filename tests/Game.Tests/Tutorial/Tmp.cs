using Lumavale.Match3;
namespace Lumavale.Tutorial;
public sealed class Tmp : TutorialTest { [Fact] public void Seeds() { Start(level:2); var levels = Assets.LoadAll<Match3Level>("levels/main").ToList(); var s="";
foreach (var (l,a,b) in new (int,BoardPosition,BoardPosition)[]{(1,(4,3),(4,4)),(2,(2,4),(3,4))}) for (uint seed=1;seed<25;seed++){ var c=new BoardController(levels[l],new HiddenBoardView(),seed); Match3AI.PerformAIMove(c,new AIMove(AIMove.MoveType.SwapTiles,a,b),1000); if (c.BoardState.Tiles[b] is Bomb_Tile) s+=$" {l+1}:{seed}/{c.CurrentCombo}";} Assert.Fail(s);} }
