/*
 * Supplies the keys and fixed values for analytics parameters, and a small protocol for asking
 * that a parameter be filled in later. A caller puts AutoFillValue under a name with Request.
 * Whoever knows the value calls Offer, which replaces the marker only where it stands, so
 * parameters that nobody wants aren't added. The nested classes group the keys by event. Apart
 * from PreviousActionId, which is shared state and is reset before the first scene, the members
 * don't change the class's own state.
 */
namespace Lumavale.Services;

/// <summary>Names as the analytics back end knows them: every letter counts.</summary>
public static class AnalyticsParameterNames
{
    /// <summary>As a parameter's value, this very object asks the analytics service to fill the parameter in.</summary>
    public static readonly object AutoFillValue = 1;

    /// <summary>The parameters in which the timed events describe themselves.</summary>
    public static readonly string[] EventBlocks = ["eventSummary", "eventTuning", "eventTimers", "eventWallet", "eventItems"];

    /// <summary>
    /// An array converts to the span that Request takes, so the whole group can be asked for in one
    /// call.
    /// </summary>
    public static readonly string[] PartyQuest =
    [
        "PartyQuestSequence", "PartyQuestEndTime", "PartyQuestEndTimer", "PartyQuestCompetitionEndDate", "PartyQuestCompetitionTimer",
        "PartyQuestCooldownTimer", "PartyQuestCompetitionState",
    ];

    /// <summary>Asks for these parameters to be filled in.</summary>
    public static Dictionary<string, object?> Request(this Dictionary<string, object?> parameters, params ReadOnlySpan<string> names)
    {
        // A value already stored under the name is overwritten by the marker, so set a known value
        // after the request, not before it.
        foreach (string name in names) parameters[name] = AutoFillValue;
        // The same dictionary comes back, not a copy, so that a call can follow directly on a
        // collection initialiser, as in CoreAnalyticsEvents.ReportButton.
        return parameters;
    }

    /// <summary>
    /// Compares the object, not the number. A parameter whose real value is 1 is boxed as another
    /// object, so it isn't taken for a request. An absent name gives null, which isn't a request
    /// either.
    /// </summary>
    public static bool IsRequested(this Dictionary<string, object?> parameters, string name) =>
        ReferenceEquals(parameters.GetValueOrDefault(name), AutoFillValue);

    /// <summary>Gives a parameter its value, if somebody has asked for it.</summary>
    public static void Offer(this Dictionary<string, object?> parameters, string name, object? value)
    {
        // The answer takes the marker's place, so the first offer wins and a later one for the
        // same name does nothing. Null counts as an answer too. The caller works out the value
        // before this test, even when nobody asked, so offer only what is cheap to get.
        if (parameters.IsRequested(name)) parameters[name] = value;
    }

    /// <summary>The result in a level's own report; null in any other analytics event.</summary>
    public static string? ReportedLevelResult(this Dictionary<string, object?> parameters) =>
        parameters.GetValueOrDefault(match3Event.match3LevelResult) as string;

    /// <summary>
    /// The start value is the text "NULL", not a null reference, so test for that text.
    /// </summary>
    public static class uiInteraction
    {
        /// <summary>The action that led to the screen which is shown now.</summary>
        public static string PreviousActionId { get; set; } = "NULL";

        /// <summary>
        /// The property's initialiser runs only once in a process. This puts the start value back
        /// ahead of the first scene, whatever was stored before.
        /// </summary>
        [BeforeFirstScene]
        static void Init() => PreviousActionId = "NULL";
    }

    /// <summary>
    /// Each key is the name of its own constant, by nameof. Renaming a constant therefore changes
    /// the name that is sent, and the back end would see a different parameter.
    /// </summary>
    public static class match3Event
    {
        public const string match3LevelStatus = nameof(match3LevelStatus);
        public const string match3LevelAttemptID = nameof(match3LevelAttemptID);
        public const string match3LevelResult = nameof(match3LevelResult);
        public const string match3LevelDifficulty = nameof(match3LevelDifficulty);
        public const string match3EndlessDifficulty = nameof(match3EndlessDifficulty);
        public const string match3LevelType = nameof(match3LevelType);
        public const string match3LevelTrack = nameof(match3LevelTrack);
        public const string match3IsEndless = nameof(match3IsEndless);
        public const string match3EndlessIndex = nameof(match3EndlessIndex);
        public const string match3EndlessRealLevelIndex = nameof(match3EndlessRealLevelIndex);
        public const string lossAversionStreak = nameof(lossAversionStreak);
        public const string attempts = nameof(attempts);
        public const string turnsTaken = nameof(turnsTaken);
        public const string turnsRemaining = nameof(turnsRemaining);
        public const string turnsRequiredToWin = nameof(turnsRequiredToWin);
        public const string turnsExtra = nameof(turnsExtra);
        public const string lossStreak = nameof(lossStreak);
        public const string continuesUsed = nameof(continuesUsed);
        public const string boostersOwned = nameof(boostersOwned);
        public const string boostersUsed = nameof(boostersUsed);
        public const string powerupsOwned = nameof(powerupsOwned);
        public const string powerupsUsed = nameof(powerupsUsed);
        public const string powerupsCreated = nameof(powerupsCreated);
        public const string tilesCollected = nameof(tilesCollected);
        public const string requiredWinStreak = nameof(requiredWinStreak);
        public const string requiredLossStreak = nameof(requiredLossStreak);
        public const string dynamicDifficulty = nameof(dynamicDifficulty);
        public const string dldHardeningStep = nameof(dldHardeningStep);
        public const string dldEasingLevels = nameof(dldEasingLevels);
        public const string dldEasingExtraMoves = nameof(dldEasingExtraMoves);

        public static class LevelStatus
        {
            /// <summary>
            /// These values are spelled out, so here a constant can be renamed without changing
            /// what is sent.
            /// </summary>
            public const string START = "START", CONTINUE = "CONTINUE", COMPLETE = "COMPLETE", QUIT = "QUIT";
        }

        public static class LevelResult
        {
            /// <summary>
            /// ReportedLevelResult returns one of these texts when a level's report stores it under
            /// match3LevelResult. A marker left there isn't a string and reads as null.
            /// </summary>
            public const string WON = "WON", LOST = "LOST", INPROGRESS = "INPROGRESS";
        }

        /// <summary>An <see cref="InGame"/> power-up was set off by the player, an <see cref="InGameIndirect"/> one by another explosion.</summary>
        public static class PowerupTypes
        {
            /// <summary>
            /// The constants differ from their texts: WinStreak is sent as "pre_game_winstreak".
            /// Use the constant's value, never its name.
            /// </summary>
            public const string PreGame = "pre_game", WinStreak = "pre_game_winstreak", InGame = "in_game", InGameIndirect = "in_game_indirect";
        }
    }

    /// <summary>
    /// The keys that CoreAnalyticsEvents.ReportTutorial fills in, named by nameof like those of
    /// match3Event.
    /// </summary>
    public static class FtueEvent
    {
        public const string ftueSectionId = nameof(ftueSectionId);
        public const string ftueSectionIndex = nameof(ftueSectionIndex);
        public const string ftueStatus = nameof(ftueStatus);
        public const string ftueStepIndex = nameof(ftueStepIndex);
        public const string ftueStepName = nameof(ftueStepName);
    }

    /// <summary>
    /// The keys for a step of the start. The elapsedTime value is in seconds, as it is taken from
    /// the event's timeSeconds.
    /// </summary>
    public static class StartupStep
    {
        public const string stepState = nameof(stepState);
        public const string stepName = nameof(stepName);
        public const string sdkMethod = nameof(sdkMethod);
        public const string elapsedTime = nameof(elapsedTime);
    }
}
