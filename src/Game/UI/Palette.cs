namespace Lumavale.UI;

/// <summary>The colours that authored files and texts call by name.</summary>
static class Palette
{
    [BeforeFirstScene]
    static void Name()
    {
        foreach (var (name, color) in new (string, string)[]
        {
            ("cream", "#FFF6EA"), ("blush", "#F9D9D0"), ("plum", "#4B2142"), ("mauve", "#85506F"), ("rose", "#E0567A"), ("leaf", "#4DAF6E"),
            ("forest", "#1C6546"), ("honey", "#F2B544"), ("sky", "#6CB8E6"), ("veil", "#2E123CBD"), ("red", "#D8324F"), ("green", "#2C9A48"),
        })
            Color.Name(name, Color.Parse(color));
    }
}
