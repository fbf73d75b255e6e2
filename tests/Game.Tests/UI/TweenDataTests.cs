/*
 * Checks how a tween entry turns its type, values and target path into changes on an object, and
 * what playing, stopping, looping and resetting do to it. Every test gets a fresh root with a
 * child card; Entry builds a linear tween whose path is looked up from the root handed to Play.
 * Steps are binary fractions of a second, so that times add up exactly. Play must come before
 * Reset, which puts back what the target had when that play began.
 */
using System.Numerics;
using Lumavale.Tests;

namespace Lumavale.UI;

public class TweenDataTests : GameTest
{
    /// <summary>
    /// The root is moved away from the origin so that local and world positions differ: the card is
    /// at 1,1 locally and at 11,1 in the world.
    /// </summary>
    readonly SceneObject root = new("Root") { LocalPosition = new Vector2(10, 0) };
    readonly SceneObject card;

    /// <summary>
    /// The card is made here because a field initializer cannot refer to the root, another instance
    /// field.
    /// </summary>
    public TweenDataTests() => card = new SceneObject("Card", root) { LocalPosition = new Vector2(1, 1) };

    static TweenEntry Entry(AnimationType type, Vector3 from, Vector3 to, float duration = 1, string path = "Card") =>
        new() { Inline = new TweenData { AnimationType = type, From = from, To = to, OwnDuration = duration, Easing = Ease.Linear, TargetPath = path } };

    /// <summary>
    /// Each row gives the value at 0, .5 and 1 second for From 2,4,6 and To 4,8,12. TranslateLocal
    /// begins at 10 + 2 = 12 in the world. TranslateRelative ignores From and goes from 11,1 to 11
    /// + 4, 1 + 8. The two types ending in From start at 11 + 2, 1 + 4 and come home. RotateZ reads
    /// X, while Rotate reads Z.
    /// </summary>
    [Theory]
    [InlineData(AnimationType.Scale, "2,4 3,6 4,8")]
    [InlineData(AnimationType.ScaleUniform, "2,2 3,3 4,4")]
    [InlineData(AnimationType.ScaleUniformTo, "1,1 2.5,2.5 4,4")]
    [InlineData(AnimationType.Translate, "2,4 3,6 4,8")]
    [InlineData(AnimationType.TranslateLocal, "12,4 13,6 14,8")]
    [InlineData(AnimationType.TranslateRelative, "11,1 13,5 15,9")]
    [InlineData(AnimationType.TranslateTo, "11,1 7.5,4.5 4,8")]
    [InlineData(AnimationType.TranslateRelativeFrom, "13,5 12,3 11,1")]
    [InlineData(AnimationType.TranslateLocalFrom, "13,5 12,3 11,1")]
    [InlineData(AnimationType.RotateZ, "2,0 3,0 4,0")]
    [InlineData(AnimationType.Rotate, "6,0 9,0 12,0")]
    [InlineData(AnimationType.RotateZRelative, "0,0 2,0 4,0")]
    public void Every_type_reads_its_values_in_its_own_way(AnimationType type, string startMiddleEnd)
    {
        var tween = Entry(type, new Vector3(2, 4, 6), new Vector3(4, 8, 12)).Tween;
        var seen = new List<string>();
        void See()
        {
            // The first word of the type decides what is read. Positions are read in the world,
            // whichever space the tween works in.
            string name = type.ToString();
            var value = name.StartsWith("Scale") ? card.LocalScale : name.StartsWith("Translate") ? card.Position : new Vector2(card.Rotation, 0);
            seen.Add(FormattableString.Invariant($"{MathF.Round(value.X, 3)},{MathF.Round(value.Y, 3)}"));
        }
        tween.Play(root);
        // No step has passed yet, so this shows that Play itself applies the start value.
        See();
        Step(2, .25f);
        See();
        Step(2, .25f);
        See();
        Assert.Equal(startMiddleEnd, string.Join(' ', seen));
        Assert.False(tween.IsAnimating);
        tween.Reset(root);
        Assert.Equal((new Vector2(1, 1), Vector2.One, 0f), (card.LocalPosition, card.LocalScale, card.LocalRotation));
    }

    [Fact]
    public void A_play_tells_its_end_once_and_a_stop_counts_as_one()
    {
        var tween = Entry(AnimationType.Scale, default, Vector3.One).Tween;
        int completed = 0;
        bool wasAnimating = false;
        // The flag is read inside the callback: the tween still counts as animating while it tells
        // its end, and no longer does once Stop has returned.
        tween.OnComplete += () => (completed, wasAnimating) = (completed + 1, tween.IsAnimating);
        tween.Play(root);
        Step(2, .25f);
        tween.Stop();
        Assert.Equal((1, true, false), (completed, wasAnimating, tween.IsAnimating));
        Step(9, .25f);
        tween.Play(root);
        Step(9, .25f);
        Assert.Equal(2, completed);
    }

    [Fact]
    public void A_sequence_plays_its_children_and_repeats_until_it_is_stopped()
    {
        var data = new TweenData { AnimationType = AnimationType.Sequence, Loop = true };
        data.ChildTweens.Add(new() { Tween = Entry(AnimationType.TranslateLocal, default, new Vector3(1, 0, 0), .25f) });
        data.ChildTweens.Add(new() { StartTime = .5f, Tween = Entry(AnimationType.TranslateLocal, new Vector3(5, 0, 0), new Vector3(6, 0, 0), .25f) });
        var tween = new TweenEntry { Inline = data }.Tween;
        int starts = 0;
        int completed = 0;
        tween.ChildTweens[1].Tween.Tween.OnPlayStart += () => starts++;
        tween.OnComplete += () => completed++;
        // The later child starts at .5 and lasts .25, so the whole takes .75.
        Assert.Equal(.75f, tween.Duration);
        tween.Play(root);
        Step(32, .125f);
        // In 4 seconds the second child starts at .5, 1.25, 2, 2.75 and 3.5, which makes 5. Going
        // round again does not count as completing; only the stop does.
        Assert.Equal((5, 0, true), (starts, completed, tween.IsAnimating));
        tween.Stop();
        Step(20, .125f);
        Assert.Equal((5, 1), (starts, completed));

        tween.Loop = false;
        // The card is moved between the plays, so that the reset below can prove that the second
        // play noted 7,7 afresh.
        card.LocalPosition = new Vector2(7, 7);
        tween.Play(root);
        Step(20, .125f);
        Assert.Equal((6, 2, new Vector2(6, 0)), (starts, completed, card.LocalPosition));
        tween.Reset(root);
        Assert.Equal(new Vector2(7, 7), card.LocalPosition);
    }

    [Fact]
    public void Presets_stay_as_they_are_and_entries_override_them()
    {
        Author(("tweens/grow", """<TweenPreset><Tween AnimationType="ScaleUniform" From="0" To="2" Duration=".5" Delay=".25" Easing="Linear" TargetPath="Nobody"/></TweenPreset>"""));
        var entry = new TweenEntry { Preset = Assets.Load<TweenPreset>("tweens/grow"), OverrideTarget = TweenEntry.OverrideTargetThis, OwnDelay = 0, OwnDuration = 1 };
        entry.Tween.Play(root);
        Step(2, .25f);
        // Half of the overriding duration takes the scale from 0 towards 2 to 1, on the root and
        // not on the card.
        Assert.Equal((1f, 1f), (root.LocalScale.X, card.LocalScale.X));
        var plain = new TweenEntry { Preset = entry.Preset };
        // The second entry uses the same preset and still looks for Nobody, so the first entry's
        // overrides were not written into the preset.
        Assert.Contains("'Nobody' relative to root object 'Root'", Assert.Throws<InvalidOperationException>(() => plain.Tween.Play(root)).Message);
    }

    [Fact]
    public void Fading_wants_something_to_fade()
    {
        var tween = Entry(AnimationType.Fade, new Vector3(.2f), new Vector3(.8f)).Tween;
        tween.Play(root);
        Assert.Equal(["Card has no CanvasGroup, Image or SpriteRenderer to perform Fade tween on"], TakeErrors());
        card.Add<Sprite>();
        card.Add<UIGroup>();
        tween.Play(root);
        Step(4, .25f);
        // With both a group and a sprite present, only the group fades; the sprite's alpha stays
        // 1.
        Assert.Equal((.8f, 1f), (card.Get<UIGroup>()!.Opacity, card.Get<Sprite>()!.Tint.A));
        tween.Reset(root);
        Assert.Equal(1, card.Get<UIGroup>()!.Opacity);
    }
}
