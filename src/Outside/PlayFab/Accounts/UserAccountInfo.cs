/*
 * Describes a player's account, with one nullable part each for the title, Facebook and Apple;
 * check the part and the id in it for null.
 */
namespace Lumavale.Outside.PlayFab;

public sealed record UserAccountInfo
{
    public string PlayFabId { get; set; } = "";
    public DateTime Created { get; set; }
    public Title? TitleInfo { get; set; }
    public Facebook? FacebookInfo { get; set; }
    public Apple? AppleAccountInfo { get; set; }

    public sealed record Title(string? DisplayName);

    public sealed record Facebook(string? FacebookId);

    public sealed record Apple(string? AppleSubjectId);
}
