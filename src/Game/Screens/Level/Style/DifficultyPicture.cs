using Lumavale.Match3;

namespace Lumavale.Screens.Level;

/// <summary>Gives the image on its object a picture for each difficulty. The <see cref="PNL_BaseMatch3Panel"/> above it chooses the difficulty.</summary>
public sealed class DifficultyPicture : Component
{
    public required Picture Normal, Hard, SuperHard;

    public void Show(Match3LevelDifficulty difficulty) =>
        Get<UIImage>()!.Picture = difficulty switch { Match3LevelDifficulty.hard => Hard, Match3LevelDifficulty.superHard => SuperHard, _ => Normal };
}
