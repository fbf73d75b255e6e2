namespace Lumavale.Match3;

/// <summary>Runs the match-3 levels.</summary>
public interface IMatch3Service : IService
{
    CoreMatch3Settings settings { get; }
}
