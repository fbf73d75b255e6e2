using System.IO.Enumeration;

namespace Lumavale.Playtests;

/// <summary>Buttons that the player would press.</summary>
/// <param name="Names">Of <see cref="Touchable"/>s, with spaces between them; a star stands for anything.</param>
/// <param name="When">None: always.</param>
/// <param name="Times">How often the same button between two levels.</param>
/// <param name="Seconds">For how long the player then watches what happens.</param>
sealed record Wish(string Names, Predicate<Touchable>? When = null, int Times = int.MaxValue, int Seconds = 0)
{
    readonly string[] patterns = Names.Split(' ');

    public bool Means(Touchable button) => Array.Exists(patterns, pattern => FileSystemName.MatchesSimpleExpression(pattern, button.Name, ignoreCase: false));
}
