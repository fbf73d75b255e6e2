namespace Lumavale.LevelFlow;

/// <summary>The screen around the board, as the flow of a level sees it.</summary>
public interface ILevelScreen
{
    void RefreshBoostersCount();

    void SetSkipButtonActive(bool isActive);
}
