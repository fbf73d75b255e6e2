namespace Lumavale.Backend;

/// <summary>The faces and frames that players choose from. A look is stored as their places in these lists, so add to the end, up to 256 each.</summary>
public sealed class AvatarDataProfile : Asset
{
    public Picture[] FrameImageAtlased { get; set; } = [];

    public Characteritem[] Character { get; set; } = [];

    public sealed class Characteritem
    {
        public required Picture CharacterImageAtlassed { get; set; }

        /// <summary>The number of completed weddings that makes it available.</summary>
        public int UnlockAfterWedding { get; set; }

        public bool IsAvailableForNewPlayer { get; set; }

        /// <summary>True when rivals may wear it.</summary>
        public bool IsAvailableForFakePlayer { get; set; }

        /// <summary>The profile editor shows the highest first.</summary>
        public int ShownPriority { get; set; }
    }
}
