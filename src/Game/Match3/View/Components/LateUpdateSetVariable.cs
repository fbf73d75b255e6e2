namespace Lumavale.Match3.View;

/// <summary>
/// Puts pictures onto sprites after the animators have set theirs, so that one animation can be played with the pictures of any power-up. The list of
/// these sprites is shared: any component of this class that is on serves all of them.
/// </summary>
public sealed class LateUpdateSetVariable : Component
{
    static readonly List<AnimationSpriteSettingInfo> spriteSettingInfos = [];

    float timeToNextSprite;

    /// <summary>Seconds for which each picture of a list is shown; 0 switches everything off.</summary>
    public float TimeBetweenSpriteShownChanges { get; set; } = .1f;

    public static Task SetSpriteEveryFrameUntilDisabled(Sprite renderer, Picture sprite) => SetSpritesEveryFrameUntilDisabled(renderer, [sprite]);

    /// <summary>Ends when the sprite's object is switched off. The caller may go on changing the list.</summary>
    public static Task SetSpritesEveryFrameUntilDisabled(Sprite renderer, IReadOnlyList<Picture> sprites) =>
        Force(renderer, sprites, Wait.Until(() => !renderer.Exists() || !renderer.Object.IsActive));

    public static Task SetSpriteEveryFrameUntilAnimationFinished(Sprite renderer, Picture sprite, Animator animator, int animatorStateHash) =>
        SetSpriteEveryFrameUntilAnimationFinished(renderer, [sprite], animator, animatorStateHash);

    /// <summary>Ends with the animator's state.</summary>
    public static Task SetSpriteEveryFrameUntilAnimationFinished(Sprite renderer, IReadOnlyList<Picture> sprites, Animator animator, int animatorStateHash) =>
        Force(renderer, sprites, animator.WaitAnimationCompleteAsync(animatorStateHash));

    protected override void OnLateUpdate()
    {
        if (TimeBetweenSpriteShownChanges <= 0) return;
        timeToNextSprite -= Time.Delta;
        bool movesOn = timeToNextSprite < 0;
        if (movesOn) timeToNextSprite = TimeBetweenSpriteShownChanges;
        foreach (var info in spriteSettingInfos)
        {
            if (info.Renderer.Exists()) info.Renderer.Picture = info.Sprites[info.Shown % info.Sprites.Count];
            if (movesOn) info.Shown++;
        }
    }

    static async Task Force(Sprite renderer, IReadOnlyList<Picture> sprites, ValueTask end)
    {
        var info = new AnimationSpriteSettingInfo(renderer, sprites);
        spriteSettingInfos.Add(info);
        try { await end; }
        finally { spriteSettingInfos.Remove(info); }
    }

    [BeforeFirstScene]
    static void Reset() => spriteSettingInfos.Clear();

    sealed class AnimationSpriteSettingInfo(Sprite renderer, IReadOnlyList<Picture> sprites)
    {
        public Sprite Renderer => renderer;

        public IReadOnlyList<Picture> Sprites => sprites;

        /// <summary>How often the picture has changed.</summary>
        public int Shown { get; set; }
    }
}
