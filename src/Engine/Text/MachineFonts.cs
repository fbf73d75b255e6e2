namespace Lumavale.Engine;

/// <summary>
/// Font files that the machine has, for characters that a font of the game lacks: Japanese, Korean, Chinese, symbols in a player's name.
/// </summary>
public static class MachineFonts
{
    /// <summary>Stands in place of a language, for signs that are drawn in colours.</summary>
    const string Emoji = "emoji";

    static readonly string[] folders =
    [
        "/usr/share/fonts", "/usr/local/share/fonts", Home(".fonts"), Home(".local/share/fonts"),
        "/System/Library/Fonts", "/Library/Fonts", Home("Library/Fonts"),
        Environment.GetFolderPath(Environment.SpecialFolder.Fonts),
    ];

    /// <summary>Known files, the best ones first. The same sign is drawn differently from language to language, so each has its own face.</summary>
    static readonly (string Language, string File, int Face)[] knownFiles =
    [
        ("ja", "NotoSansCJK-Bold.ttc", 0), ("ko", "NotoSansCJK-Bold.ttc", 1), ("zh-hans", "NotoSansCJK-Bold.ttc", 2), ("zh-hant", "NotoSansCJK-Bold.ttc", 3),
        ("ja", "NotoSansCJK-Regular.ttc", 0), ("ko", "NotoSansCJK-Regular.ttc", 1),
        ("zh-hans", "NotoSansCJK-Regular.ttc", 2), ("zh-hant", "NotoSansCJK-Regular.ttc", 3),
        ("ja", "ヒラギノ丸ゴ ProN W4.ttc", 0), ("ja", "ヒラギノ角ゴシック W6.ttc", 0), ("ja", "YuGothB.ttc", 0), ("ja", "meiryob.ttc", 0), ("ja", "msgothic.ttc", 0),
        ("ja", "TakaoPGothic.ttf", 0), ("ja", "ipagp.ttf", 0), ("ja", "VL-PGothic-Regular.ttf", 0),
        ("ko", "AppleSDGothicNeo.ttc", 6), ("ko", "malgunbd.ttf", 0), ("ko", "malgun.ttf", 0), ("ko", "NanumGothicBold.ttf", 0), ("ko", "NanumGothic.ttf", 0),
        ("zh-hans", "PingFang.ttc", 0), ("zh-hans", "Hiragino Sans GB.ttc", 0), ("zh-hans", "msyhbd.ttc", 0), ("zh-hans", "msyh.ttc", 0),
        ("zh-hant", "PingFang.ttc", 0), ("zh-hant", "STHeiti Medium.ttc", 0), ("zh-hant", "msjhbd.ttc", 0), ("zh-hant", "msjh.ttc", 0),
        ("", "wqy-microhei.ttc", 0), ("", "wqy-zenhei.ttc", 0), ("", "DroidSansFallbackFull.ttf", 0), ("", "DroidSansFallback.ttf", 0),
        ("", "DejaVuSans-Bold.ttf", 0), ("", "LiberationSans-Bold.ttf", 0), ("", "NotoSans-Bold.ttf", 0),
        ("", "seguisym.ttf", 0), ("", "segoeuib.ttf", 0), ("", "arialbd.ttf", 0),
        ("", "Arial Unicode.ttf", 0), ("", "Apple Symbols.ttf", 0), (Emoji, "NotoColorEmoji.ttf", 0), (Emoji, "seguiemj.ttf", 0),
    ];

    static readonly Dictionary<(string Language, int CodePoint), FontFace?> faces = [];
    static readonly HashSet<string> reportedScripts = [];
    static Dictionary<string, string>? files;

    /// <summary>The language of the texts that are laid out from now on ("ja", "ko", "zh-hans", "zh-hant", "en" ...).</summary>
    public static string Language { get; set; } = "en";

    /// <summary>A face for texts in Latin letters, where the game's own fonts are missing.</summary>
    internal static FontFace Plain =>
        field ??= Find('A') ?? throw new ContentException("Fonts", "This machine has none. Install one, such as DejaVu, Liberation or Noto");

    /// <summary>The best face that has this character; null when the machine lacks one, which is reported once for each script.</summary>
    /// <param name="inColours">True for a sign that is to be drawn in colours, though fonts for letters have it, too, such as a heart.</param>
    internal static FontFace? Find(int codePoint, bool inColours = false)
    {
        string language = inColours || codePoint is >= 0x1F000 and < 0x20000 ? Emoji : Language;
        if (faces.TryGetValue((language, codePoint), out var face)) return face;
        face = knownFiles.OrderBy(file => RankOf(file.Language)).Select(file => Open(file.File, file.Face)).FirstOrDefault(f => f?.Has(codePoint) == true);
        faces[(language, codePoint)] = face;
        string script = language == Emoji ? "emoji" : ScriptOf(codePoint);
        if (face == null && reportedScripts.Add(script))
        {
            string package = language == Emoji ? "fonts-noto-color-emoji" : "fonts-noto-cjk";
            EngineLog.Warning($"No font of this machine has {script}; such text shows as boxes. On Debian, install {package}.");
        }
        return face;

        // First the language's own files, then those of other languages, those for all, and at last the coloured signs.
        int RankOf(string languageOfFile) =>
            languageOfFile == language ? 0
            : languageOfFile == "" ? 2
            : languageOfFile == Emoji ? 3
            : 1;
    }

    static FontFace? Open(string name, int index) => Files.TryGetValue(name, out string? file) ? FontFace.Open(file, index) : null;

    static Dictionary<string, string> Files
    {
        get
        {
            if (files != null) return files;
            var wanted = knownFiles.Select(known => known.File).ToHashSet();
            var options = new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true };
            files = [];
            foreach (string folder in folders.Where(Directory.Exists))
                foreach (string file in Directory.EnumerateFiles(folder, "*.*", options))
                    if (wanted.Contains(Path.GetFileName(file))) files.TryAdd(Path.GetFileName(file), file);
            return files;
        }
    }

    static string ScriptOf(int codePoint) => codePoint switch
    {
        >= 0x3040 and < 0x3100 => "Japanese letters",
        (>= 0xAC00 and < 0xD7B0) or (>= 0x1100 and < 0x1200) or (>= 0x3130 and < 0x3190) => "Korean letters",
        (>= 0x2E80 and < 0xA000) or (>= 0xF900 and < 0xFB00) or >= 0x20000 => "Chinese signs",
        _ => "every sign that the game shows",
    };

    static string Home(string folder) => Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), folder);
}
