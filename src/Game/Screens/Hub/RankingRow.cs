namespace Lumavale.Screens.Hub;

/// <summary>One line of a ranking: place, picture, name and points.</summary>
public sealed class RankingRow : Component
{
    public required UIImage Back { get; set; }
    public required UIImage Medal { get; set; }
    public required TextLabel Place { get; set; }
    public required PF_Avatar Avatar { get; set; }
    /// <summary>Must not read markup (<c>IsRich="false"</c>): other players choose their names.</summary>
    public required TextLabel PlayerName { get; set; }
    public required TextLabel Score { get; set; }

    /// <summary>The backgrounds of the first places, in order; the last one serves all places after it.</summary>
    public required Picture[] Backs { get; set; }
    public required Picture OwnBack { get; set; }
    /// <summary>The medals of the first places, in order; later places have none.</summary>
    public required Picture[] Medals { get; set; }

    /// <param name="place">The place, counted from 0.</param>
    public void Show(RankingEntry entry, int place)
    {
        Back.Picture = entry.IsPlayer ? OwnBack : Backs[Math.Min(place, Backs.Length - 1)];
        bool hasMedal = place < Medals.Length;
        Medal.Object.SetActive(hasMedal);
        if (hasMedal) Medal.Picture = Medals[place];
        Place.Text = LocManager.FormatNumber(place + 1);
        if (entry.IsPlayer) Avatar.ShowPlayer();
        else Avatar.ShowRival(entry.Avatar);
        PlayerName.Text = entry.Name;
        Score.Text = LocManager.FormatNumber(entry.Score);
    }
}
