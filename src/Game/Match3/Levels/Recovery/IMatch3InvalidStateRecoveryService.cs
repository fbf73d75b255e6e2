namespace Lumavale.Match3;

/// <summary>Helps when no move is left.</summary>
public interface IMatch3InvalidStateRecoveryService : IService
{
    /// <summary>Puts a power-up in the place of some piece.</summary>
    void RecoverNoPossibleMovesState();
}
