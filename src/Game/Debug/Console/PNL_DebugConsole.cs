using INotifyPropertyChanged = System.ComponentModel.INotifyPropertyChanged;

namespace Lumavale.Debugging;

/// <summary>
/// Lists the options of one object: those of the chosen category, or all that a search finds. It lies over everything, runs in real time, and keeps its
/// values up to date. Its last line shows what was done last, or the game's last error.
/// </summary>
public sealed class PNL_DebugConsole : UIPanel
{
    public static readonly PanelID Id = "DebugConsole";

    const float SecondsBetweenReadings = .5f;

    readonly Dictionary<DebugOption, OptionRow> rows = [];
    readonly Dictionary<string, (UIToggle Chip, SceneObject Heading)> categories = [];
    DebugOption[] options = [];
    object? optionsOwner;
    string? category;
    double nextReading;
    bool wasWriting;

    /// <summary>The last error that was logged, until it is shown. Any thread may set it.</summary>
    string? loggedError;

    public required UIInput Search { get; set; }

    public required UIScroll List { get; set; }

    /// <summary>The three patterns are switched off; copies of them are shown.</summary>
    public required UIToggle ChipPattern;
    public required SceneObject HeadingPattern;
    public required OptionRow RowPattern;

    public required TextLabel Report { get; set; }

    public required SceneObject NothingFound { get; set; }

    public required TextLabel Status { get; set; }

    public Color QuietColor { get; set; }

    public Color ErrorColor { get; set; }

    /// <summary>The rows in the order in which they are shown.</summary>
    public IReadOnlyList<OptionRow> ShownRows => List.Content.Object.GetAllBelow<OptionRow>();

    public void Host(object owner)
    {
        if (optionsOwner == owner) return;
        foreach (var copy in categories.Values.SelectMany(parts => new[] { parts.Chip.Object, parts.Heading })) copy.Destroy();
        foreach (var row in rows.Values) row.Object.Destroy();
        categories.Clear();
        rows.Clear();

        optionsOwner = owner;
        options = DebugOption.AllOf(owner);
        if (owner is INotifyPropertyChanged changing) changing.PropertyChanged += (_, _) => QueueRefresh();
        foreach (string name in options.Select(option => option.Listing.Category).Distinct())
        {
            var chip = Copy(ChipPattern.Object, name).Get<UIToggle>()!;
            chip.OnChanged.Add(() => Choose(name));
            categories[name] = (chip, Copy(HeadingPattern, name));
        }
        category = options.FirstOrDefault()?.Listing.Category;
    }

    public void QueueRefresh() => nextReading = 0;

    public void ShowReport(string text)
    {
        ShowOnly([]);
        Report.Text = text;
        Report.Object.SetActive(true);
    }

    /// <summary>Shows what the search or the category asks for.</summary>
    public void UI_Fill()
    {
        bool isSearch = !string.IsNullOrWhiteSpace(Search.Text);
        var found = Array.FindAll(options, option => isSearch ? option.Matches(Search.Text) : option.Listing.Category == category);
        foreach (var (name, parts) in categories) parts.Chip.Show(!isSearch && name == category);
        ShowOnly(found);
        NothingFound.SetActive(found.Length == 0);
    }

    /// <summary>Does what a row asks for. An error ends only that.</summary>
    internal async Task Do(DebugOption option, Func<Task> change)
    {
        if (option.Listing.ClosesConsole) UI_ClosePopup_Confirm();
        Tell(option.Label + " …", QuietColor);
        try { await change(); }
        finally { QueueRefresh(); }
        // An error that is shown by now stays.
        if (Status.Color == QuietColor)
            Tell(option.Kind == DebugOption.Kinds.Button ? option.Label : $"{option.Label} = {OptionRow.TextOf(option)}", QuietColor);
    }

    protected override void OnTurnOn()
    {
        Tell("", QuietColor);
        UI_Fill();
        DebugConsole.TellVisibility(true);
    }

    protected override void OnShown() => Search.Focus();

    protected override void OnTurnOff()
    {
        // A number that is being written still counts.
        UIEvents.Focus(null);
        DebugConsole.TellVisibility(false);
    }

    protected override void OnEnable() => EngineLog.Written += Hear;

    protected override void OnDisable() => EngineLog.Written -= Hear;

    protected override void OnUpdate()
    {
        // The back key first undoes what is being typed, and closes the console only when nothing is.
        if (!wasWriting && CurrentState == PanelOnState && AndroidBackButton.TryTakePress(Id)) UI_ClosePopup_Cancel();
        wasWriting = UIEvents.Focused?.Get<UIInput>() is { } field && (field != Search || field.Text != "");

        if (Interlocked.Exchange(ref loggedError, null) is { } error) Tell(error, ErrorColor);
        if (Time.UnscaledNow < nextReading) return;
        nextReading = Time.UnscaledNow + SecondsBetweenReadings;
        foreach (var row in ShownRows) row.Read();
    }

    void Choose(string name)
    {
        category = name;
        Search.Text = "";
        UI_Fill();
    }

    void ShowOnly(DebugOption[] shown)
    {
        foreach (var line in List.Content.Object.Children.ToArray()) line.SetActive(false);
        foreach (var group in shown.GroupBy(option => option.Listing.Category))
        {
            Append(categories[group.Key].Heading);
            foreach (var option in group) Append(RowOf(option).Object);
        }
        List.StopMovement();
        List.Content.AnchoredPosition = default;
        QueueRefresh();

        static void Append(SceneObject line)
        {
            line.SiblingIndex = int.MaxValue;
            line.SetActive(true);
        }
    }

    OptionRow RowOf(DebugOption option)
    {
        if (rows.TryGetValue(option, out var row)) return row;
        row = Copy(RowPattern.Object, option.Name).Get<OptionRow>()!;
        rows[option] = row;
        row.Bind(option, this);
        return row;
    }

    static SceneObject Copy(SceneObject pattern, string name)
    {
        var copy = pattern.Instantiate(pattern.Parent, active: true);
        copy.Name = name;
        copy.GetBelow<TextLabel>(includeInactive: true)!.Text = name;
        return copy;
    }

    void Tell(string text, Color color) => (Status.Text, Status.Color) = (text, color);

    void Hear(LogLine line)
    {
        if (line.Kind == LogKind.Error) loggedError = line.Error?.Message ?? line.Text.Split('\n')[0];
    }
}
