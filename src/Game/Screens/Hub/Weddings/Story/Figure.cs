using Lumavale.Meta;

namespace Lumavale.Screens.Hub;

/// <summary>Shows a character in its layers. It blinks, and moves its mouth while it talks.</summary>
public sealed class Figure : Component
{
    const float BlinkSeconds = .11f, SyllableSeconds = .11f;

    static readonly string[] syllables = ["talk", "calm", "talk", "oh", "calm"];

    NarrativeCharacter? character;
    NarrativeCharacter.CharacterExpression look = new();
    (string Eyes, string Mouth) face;
    double blinksAt, talksUntil;

    public required UIImage Body { get; set; }
    public required UIImage Head { get; set; }
    public required UIImage Eyes { get; set; }
    public required UIImage Mouth { get; set; }
    public required UIImage Arm { get; set; }

    /// <summary>The character that is shown from the start, where no code calls <see cref="Show"/>.</summary>
    public NarrativeCharacter? Who { get; set; }
    /// <summary>The expression of <see cref="Who"/>.</summary>
    public string Looks { get; set; } = "";
    /// <summary>Seconds for which <see cref="Who"/> talks.</summary>
    public float TalksAtFirst { get; set; }

    /// <param name="talks">Seconds for which the mouth moves.</param>
    public void Show(NarrativeCharacter who, string? expression = null, float talks = 0)
    {
        character = who;
        look = who.GetCharacterIcon(expression);
        face = default;
        Body.Picture = Layer("body");
        Head.Picture = Layer("head");
        Arm.Picture = Layer("arm-" + look.Arm);
        talksUntil = Time.Now + talks;
        blinksAt = Time.Now + Chance.Range(1.5f, 4);
        OnUpdate();
    }

    protected override void OnEnable()
    {
        if (Who != null) Show(Who, Looks, TalksAtFirst);
    }

    protected override void OnUpdate()
    {
        // The pictures of a couple are unloaded together with their venue.
        if (!Body.Picture.Exists()) return;
        if (Time.Now > blinksAt + BlinkSeconds) blinksAt = Time.Now + Chance.Range(3f, 5);
        var now = (
            Eyes: Time.Now >= blinksAt ? "closed" : look.Eyes,
            Mouth: Time.Now < talksUntil ? syllables[(int)(Time.Now / SyllableSeconds) % syllables.Length] : look.Mouth);
        if (now == face) return;
        var eyes = Layer("eyes-" + now.Eyes);
        var mouth = Layer("mouth-" + now.Mouth);
        // A face whose pictures are still being read is shown a few frames late, and holds up nothing.
        if (face != default && (eyes.IsUnderWay || mouth.IsUnderWay)) return;
        face = now;
        Eyes.Picture = eyes;
        Mouth.Picture = mouth;
    }

    Picture Layer(string name) => Assets.Load<Picture>($"{character!.Figure}-{name}");
}
