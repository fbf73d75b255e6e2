namespace Lumavale.Localisation;

/// <summary>Changes to single characters: the effects, which run every frame, and the fade-in.</summary>
public sealed partial class UILocLabelTextMesh
{
    /// <summary>How long before and after its turn a character fades in, as a share of the whole fade-in.</summary>
    const float FadeMargin = .05f;

    protected override void OnLateUpdate()
    {
        if (textEffects.Count > 0)
        {
            float speed = TextFadeInSpeed;
            float shownCount = MathF.Round(FadeInAmount * TextMesh.Layout.Characters.Length);
            foreach (var (effect, start, afterLast) in textEffects)
            {
                effect.ApplyEffect(TextMesh, start, afterLast);
                if (effect.OverrideFadeInSpeed && start <= shownCount && shownCount <= afterLast) speed = GetFadeInSpeed(effect.FadeInSpeed);
            }
            UpdateTextFadeIn(speed);
            TextMesh.ShowVertices();
        }
        else
        {
            UpdateTextFadeIn(TextFadeInSpeed);
            if (TextState == TextStates.FadingIn) TextMesh.ShowVertices();
        }
        UpdateAutoScroll();
    }

    protected override void InitialiseTextFadeIn()
    {
        VisibleCharacterCount = -1;
        if (TextMesh == null) return;
        var characters = TextMesh.Layout.Characters;
        var vertices = TextMesh.Vertices;
        for (int i = 0; i < characters.Length; i++) SetCharacterAlpha(characters, vertices, i, 0);
        if (characters.Length > 0) UpdateTextFadeIn(TextFadeInSpeed);
        if (TextState == TextStates.FadingIn) TextMesh.ShowVertices();
        VisibleCharacterCount = 0;
    }

    protected override void UpdateTextFadeInAmount(float fadeInAmount)
    {
        if (TextMesh == null) return;
        var characters = TextMesh.Layout.Characters;
        var vertices = TextMesh.Vertices;
        int visible = 0;
        for (int i = 0; i < characters.Length; i++)
        {
            float place = characters.Length == 1 ? 0 : (float)i / (characters.Length - 1);
            float alpha = FadeInType switch
            {
                FadeInTypes.Typewriter => place < fadeInAmount ? 1 : 0,
                FadeInTypes.Fade => Share(fadeInAmount, Math.Max(place - FadeMargin, 0), Math.Min(place + FadeMargin, 1)),
                _ => throw new InvalidOperationException($"Invalid fade in type: {FadeInType}"),
            };
            SetCharacterAlpha(characters, vertices, i, alpha);
            if (alpha == 1) visible++;
        }
        if (FadeInType != FadeInTypes.Typewriter || visible <= VisibleCharacterCount) return;
        OnCharacterFadeIn?.Invoke();
        VisibleCharacterCount = visible;

        static float Share(float value, float low, float high) => low == high ? 0 : Math.Clamp((value - low) / (high - low), 0, 1);
    }

    protected override void ShowFullTextFadeIn() => TextMesh?.ResetVertices();

    static void SetCharacterAlpha(ReadOnlySpan<TextCharacter> characters, Span<TextVertex> vertices, int character, float alpha)
    {
        if (!characters[character].IsVisible) return;
        foreach (ref var vertex in vertices.Slice(character * 4, 4)) vertex.Color = vertex.Color.WithAlpha(alpha);
    }
}
