namespace Lumavale.UI;

/// <summary>
/// Shows faces and hands frame by frame. The animator's parameters hold the frame numbers, and each part of the figure gets the picture with its number. Number
/// 0 hides the part, unless <see cref="HidesUnknown"/> is true.
/// </summary>
public sealed class AnimTextureController : Component
{
    readonly List<RuntimeProperty> properties = [];

    public required Animator Animator { get; set; }

    /// <summary>The parent of the parts, which are found by their names.</summary>
    public required SceneObject MeshRenderer { get; set; }

    public AnimTextureLibrary? AnimTextureLibrary { get; set; }

    /// <summary>True when any number without a picture hides the part, and 0 can have a picture.</summary>
    public bool HidesUnknown { get; set; }

    public void LoadAnimProperties(AnimTextureLibrary textureLibrary)
    {
        AnimTextureLibrary = textureLibrary;
        properties.Clear();
        foreach (var part in textureLibrary.AnimProperties)
        {
            var frames = part.Order.Zip(part.Sprites).ToDictionary(pair => pair.First, pair => pair.Second);
            var sprite = MeshRenderer.FindDeep(part.MeshRendererName)?.Get<Renderer>();
            if (sprite is Sprite or UIImage) properties.Add(new(part.Attribute, Animator.Hash(part.Attribute), sprite, frames));
            else EngineLog.Error($"Could not find mesh renderer with name: {part.MeshRendererName}");
        }
    }

    protected override void OnStart()
    {
        if (AnimTextureLibrary.Exists()) LoadAnimProperties(AnimTextureLibrary);
    }

    protected override void OnLateUpdate()
    {
        foreach (var part in properties)
        {
            if (!part.Sprite.Exists()) continue;
            int frame = Math.Max(0, (int)MathF.Round(Animator.GetFloat(part.Parameter)));
            bool isHidden = HidesUnknown ? !part.Frames.ContainsKey(frame) : frame == 0;
            if (isHidden) part.Sprite.Enabled = false;
            else if (part.Frames.TryGetValue(frame, out var picture) && picture.Exists()) Show(part.Sprite, picture);
            else EngineLog.Warning($"Could not lookup Sprite {frame} on {part.Attribute} ({Object.Name})");
        }
    }

    static void Show(Renderer part, Picture picture)
    {
        if (part is UIImage image) image.Picture = picture;
        else ((Sprite)part).Picture = picture;
        part.Enabled = true;
    }

    sealed record RuntimeProperty(string Attribute, int Parameter, Renderer Sprite, Dictionary<int, Picture> Frames);
}
