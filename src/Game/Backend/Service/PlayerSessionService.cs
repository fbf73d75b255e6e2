using System.Globalization;
using Lumavale.Match3;
using Lumavale.Outside;

namespace Lumavale.Backend;

/// <summary>Knows how long the player has been away and how long this visit lasts, and adds it to their play time.</summary>
[DependsOn(typeof(ServerService))]
public sealed class PlayerSessionService : IPlayerSessionService, IServiceStandard
{
    const string LastLoginKey = "_LastLoginTime", Format = "dd-MM-yyyy HH:mm:ss";

    DateTime openedAppTime;
    double uncountedSeconds;

    public event Action? AppGainedFocus, AppLostFocus, AppQuit;

    /// <summary>The time from when the game lost the focus until it had it again; zero at the first visit.</summary>
    public TimeSpan TimeSinceLastLogin { get; private set; }

    public TimeSpan CurrentSessionTime => OutsideWorld.UtcNow - openedAppTime;

    static bool IsPlayerThere => !Match3TestLevel.IsInTestLevel && ServerService.UserLoggedIn;

    public void InitEssentials()
    {
        App.Quitting += () => AppQuit?.Invoke();
        if (!IsPlayerThere) return;
        BeginVisit();
        App.FocusChanged += OnFocusChanged;
        FrameLoop.Each(FramePoint.Update, CountTime);
    }

    public void InitFinal() { }

    void OnFocusChanged(bool hasFocus)
    {
        if (!IsPlayerThere) return;
        if (hasFocus)
        {
            BeginVisit();
            AppGainedFocus?.Invoke();
            return;
        }
        Preferences.Set(LastLoginKey, ServerService.Server.ServerTimeUTCNow.ToString(Format, CultureInfo.InvariantCulture));
        Preferences.Save();
        AppLostFocus?.Invoke();
    }

    /// <summary>Counts whole seconds: a single frame, added to days of play, would be rounded away.</summary>
    void CountTime()
    {
        if (!IsPlayerThere) return;
        uncountedSeconds += Time.UnscaledDelta;
        if (uncountedSeconds < 1) return;
        int seconds = (int)uncountedSeconds;
        uncountedSeconds -= seconds;
        ServerService.User.CoreData.PlayTime += seconds;
    }

    void BeginVisit()
    {
        bool wasHere = DateTime.TryParseExact(Preferences.GetString(LastLoginKey), Format, CultureInfo.InvariantCulture, DateTimeStyles.None, out var left);
        TimeSinceLastLogin = wasHere ? ServerService.Server.ServerTimeUTCNow - left : TimeSpan.Zero;
        openedAppTime = OutsideWorld.UtcNow;
    }
}
