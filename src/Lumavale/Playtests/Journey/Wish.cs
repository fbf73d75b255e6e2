using System.IO.Enumeration;

namespace Lumavale.Playtests;

/// <summary>Buttons that the player would press.</summary>
/// <param name="Names">Names of <see cref="Touchable"/>s, with spaces between them; a star stands for any text.</param>
/// <param name="When">A further condition; null for none.</param>
/// <param name="Times">How often the same button may be pressed between two levels.</param>
/// <param name="Seconds">How long the player then watches what happens.</param>
sealed record Wish(string Names, Predicate<Touchable>? When = null, int Times = int.MaxValue, int Seconds = 0)
{
    readonly string[] patterns = Names.Split(' ');

    public bool Means(Touchable button) => Array.Exists(patterns, pattern => FileSystemName.MatchesSimpleExpression(pattern, button.Name, ignoreCase: false));
}
