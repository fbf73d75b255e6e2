namespace Lumavale.Screens.Level;

/// <summary>Applies an effect to the whole text of the label on its object, each time that the text is laid out again.</summary>
public sealed class TextEffect : Component
{
    TextLabel label = null!;
    bool dirty = true;

    public required TextMeshEffect Effect { get; set; }

    protected override void OnCreate()
    {
        label = Get<TextLabel>()!;
        label.Rebuilt += () => dirty = true;
    }

    protected override void OnLateUpdate()
    {
        int length = label.Layout.Characters.Length;
        if (!dirty || length == 0) return;
        Effect.ApplyEffect(label, 0, length);
        label.ShowVertices();
        dirty = false;
    }
}
