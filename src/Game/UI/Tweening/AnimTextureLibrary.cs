namespace Lumavale.UI;

/// <summary>The pictures for each part of a figure. A parameter of the animator chooses which one is shown.</summary>
public sealed class AnimTextureLibrary : Asset
{
    [Items]
    public List<Properties> AnimProperties { get; set; } = [];

    public sealed class Properties
    {
        /// <summary>The object with the part's sprite, below the figure.</summary>
        public required string MeshRendererName { get; set; }

        /// <summary>The parameter that holds the frame number.</summary>
        public required string Attribute { get; set; }

        /// <summary>The frame numbers of <see cref="Sprites"/>, in their order.</summary>
        public List<int> Order { get; set; } = [];

        public List<Picture> Sprites { get; set; } = [];
    }
}
