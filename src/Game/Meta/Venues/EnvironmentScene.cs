using System.Numerics;
using Lumavale.Backend;
using Lumavale.LevelFlow;
using Lumavale.Match3;

namespace Lumavale.Meta;

/// <summary>
/// The root of a venue, "venues/NAME/venue". The folder's name is the venue's id, and everything else in the folder is found by name. The template
/// holds no pictures, so it can be read before they are on the device; a copy gets them in <see cref="LoadEnvironmentAsync"/>.
/// </summary>
public class EnvironmentScene : Component
{
    /// <summary>Above the surroundings of a board, and below the board.</summary>
    const int DrawingOrder = -25;
    /// <summary>Seconds from one decoration to the next, when the whole wedding is played.</summary>
    const float WeddingPace = .55f;

    /// <summary>The whole picture, in pixels. An upright screen shows only the middle 1080 of its width.</summary>
    public static readonly Vector2 Size = new(2400, 1920);

    /// <summary>Number of the venue's wedding, from 1; 0 for a venue without a wedding.</summary>
    public int Wedding { get; set; }

    /// <summary>The gift for the last task of the wedding: coins, and names of <see cref="BoosterTypes"/>.</summary>
    public int Coins { get; set; }
    public string[] Boosters { get; set; } = [];

    /// <summary>Set by the <see cref="EnvironmentService"/>.</summary>
    public string EnvironmentID { get; set; } = "";

    /// <summary>The area that the camera never leaves; null for all that is drawn.</summary>
    public UIRect? CustomBounds { get; set; }

    /// <summary>Seen only while the player is in the venue.</summary>
    [Authored("Hideable")]
    public List<SceneObject> hideableDecorationItems { get; set; } = [];

    /// <summary>An effect inside the venue that plays at the end of the wedding.</summary>
    public ParticleSystem? Celebration { get; set; }

    public VenueFolder Folder => new(EnvironmentID);
    public LocID EnvironmentName => Folder.Text("name");
    public Picture EnvironmentEmptyIcon => Folder.Cover("bare");
    public Picture EnvironmentCompleteIcon => Folder.Cover("finished");
    public string CoupleImageRef => Folder.PictureKey("portrait");
    public NarrativeTask? CoupleMeetNarrative => Folder.Story("meeting");
    public NarrativeTask? FinalNarrative => Folder.Story("final");
    public Rewards CompleteRewards => new(Coins, Boosters);

    /// <summary>Sorted by the ids of their tasks.</summary>
    public IReadOnlyList<DecorationItem> DecorationItems =>
        field ??= [.. Object.GetAllBelow<DecorationItem>(includeInactive: true).OrderBy(item => item.TaskId)];

    public virtual async Task LoadEnvironmentAsync()
    {
        Object.GetOrAdd<SortingGroup>().Order = DrawingOrder;
        var fit = Object.GetOrAdd<ScaleFillScreen>();
        fit.ReferenceResolution = Size;
        fit.ReferencePixelsPerInch = Picture.PixelsPerUnit;
        foreach (var scenery in Object.GetAllBelow<Scenery>(includeInactive: true)) scenery.Draw(Folder);
        foreach (var item in DecorationItems) await item.LoadDecorationItem();
        if (Wedding > 0) ComposeWedding();
        await Picture.WhenRead();
    }

    /// <summary>Shows or hides the <see cref="hideableDecorationItems"/>, not the decorations of the wedding's tasks.</summary>
    public void SetDecorationsActive(bool active)
    {
        foreach (var item in hideableDecorationItems)
            if (item.Exists()) item.SetActive(active);
    }

    /// <summary>Shows every decoration at once as it is before its task or, if <paramref name="isPlaced"/> says so, after it.</summary>
    public void Restore(Func<DecorationItem, bool> isPlaced)
    {
        Get<SequenceMono>()?.SetupSequence();
        foreach (var item in DecorationItems)
        {
            if (isPlaced(item)) item.SpawnImmediate();
            else item.Reset();
        }
    }

    /// <summary>Plays the arrival of all decorations once more, from the first to the last, and then the <see cref="Celebration"/>.</summary>
    public Task PlayWeddingComplete() => Get<SequenceMono>()?.PlaySequenceAsync() ?? Task.WhenAll(DecorationItems.Select(item => item.PlaySpawnAnimation()));

    public void CancelRootSequence() => Get<SequenceMono>()?.FinishSequence();

    void ComposeWedding()
    {
        var wedding = Object.Add<SequenceMono>();
        float overlap = 0;
        foreach (var sequence in DecorationItems.Select(item => item.Get<SequenceMono>()!))
        {
            wedding.EventList.Add(new() { SequenceMono = sequence, Offset = -overlap });
            overlap = Math.Max(0, sequence.MaxDuration - WeddingPace);
        }
        if (Celebration == null) return;
        var end = Object.Add<AnimationMono>();
        end.AnimationPropertyList.Add(new EffectProperty { Effect = Celebration, Duration = Celebration.Duration });
        wedding.EventList.Add(new() { AnimationMono = end });
    }

    /// <param name="rewards">Names of <see cref="BoosterTypes"/>.</param>
    public readonly record struct Rewards(int coins, string[] rewards)
    {
        public RewardData ToServerReward()
        {
            var data = new RewardData { RewardSource = "Environment" };
            data.Rewards.AddRange(
                rewards.Select(booster => new Reward { ItemID = Match3BoosterService.GetBoosterItemID(booster), Amount = 1, Type = RewardType.Item }));
            if (coins > 0) data.Rewards.Add(new Reward { ItemID = VirtualCurrencyNames.Cash, Amount = coins, Type = RewardType.Currency });
            return data;
        }
    }
}
