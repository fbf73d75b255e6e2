namespace Lumavale.Match3.View;

/// <summary>The parts of a box of light bulbs. Glass and light are drawn without colour, and tinted here.</summary>
public sealed class LightBulb_TemplateReferences : Component
{
    const float FadeTime = .25f;
    static readonly int wobbleTrigger = Animator.Hash("Wobble");
    static readonly int poppedTrigger = Animator.Hash("Popped");

    Tween fade;

    /// <summary>The bulbs, in the order in which they go out.</summary>
    public LightBulbMapping[] LightBulbs { get; set; } = [];

    public ColourMapping[] Colours { get; set; } = [];

    public required Sprite BoxRenderer { get; set; }

    public required Sprite BoxAdditiveRenderer { get; set; }

    /// <summary>Shows the piece of the colour, for those who can't tell colours apart.</summary>
    public required Sprite Sign { get; set; }

    [NeedsAnimator(Parameters = ["Wobble", "Popped"])]
    public required Animator Anim { get; set; }

    /// <summary>Plays the end of the box.</summary>
    public required Match3PFXSpawner BoxShatter { get; set; }

    /// <summary>Seconds before a new colour fades in.</summary>
    public float ColourChangeDelay { get; set; } = .25f;

    public void UpdateColour(TileColour colour, Picture? piece, bool immediate)
    {
        var look = Array.Find(Colours, look => look.Colour == colour) ?? new();
        fade.Kill();
        fade = Tweens.Sequence()
            .Insert(ColourChangeDelay, Sign.Object.ScaleTo(0, FadeTime / 2).Eased(Ease.InQuad))
            .Call(() => Sign.Picture = piece)
            .Append(Sign.Object.ScaleTo(1, FadeTime).Eased(Ease.OutBack));
        foreach (var bulb in LightBulbs)
        {
            Fade(bulb.ImageRenderer, look.BaseColour);
            Fade(bulb.AdditiveRenderer, look.AdditiveColour);
        }
        Fade(BoxRenderer, look.BoxBaseColour);
        Fade(BoxAdditiveRenderer, look.BoxAdditiveColour);
        if (immediate) fade.Complete();

        void Fade(Sprite sprite, Color tint) => fade.Insert(ColourChangeDelay, sprite.ColorTo(tint, FadeTime).Eased(Ease.Linear));
    }

    /// <summary>Puts out all but the last <paramref name="left"/> bulbs. A strong hit takes several.</summary>
    public void ShowBulbs(int left, bool immediate)
    {
        foreach (var bulb in LightBulbs.SkipLast(left))
        {
            if (!bulb.ImageRenderer.IsOn) continue;
            if (!immediate)
            {
                bulb.Shatter.SpawnPFX();
                Anim.SetTrigger(poppedTrigger);
            }
            foreach (var part in bulb.DestroyDisabledObjects) part.SetActive(false);
        }
    }

    public void DestroyBox() => BoxShatter.SpawnPFX();

    public void TapBox()
    {
        Service.TryGet<HapticService>()?.LightImpact();
        Anim.SetTrigger(wobbleTrigger);
    }

    /// <summary>One bulb.</summary>
    public sealed class LightBulbMapping
    {
        public required Sprite ImageRenderer { get; set; }

        public required Sprite AdditiveRenderer { get; set; }

        /// <summary>Plays the end of the bulb.</summary>
        public required Match3PFXSpawner Shatter { get; set; }

        /// <summary>Objects that are switched off when the bulb is destroyed.</summary>
        public SceneObject[] DestroyDisabledObjects { get; set; } = [];
    }

    /// <summary>The tints for one colour.</summary>
    public sealed class ColourMapping
    {
        public TileColour Colour { get; set; }

        public Color BaseColour { get; set; }

        public Color AdditiveColour { get; set; }

        public Color BoxBaseColour { get; set; }

        public Color BoxAdditiveColour { get; set; }
    }
}
