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

    public event Action? AppGainedFocus, AppLostFocus, AppQuit;

    /// <summary>From when the game last lost the focus until it had it again; zero at the first visit.</summary>
    public TimeSpan TimeSinceLastLogin { get; private set; }

    public TimeSpan CurrentSessionTime => OutsideWorld.UtcNow - openedAppTime;

    static bool IsPlayerThere => !Match3TestLevel.IsInTestLevel && ServerService.UserLoggedIn;

    public void InitEssentials()
    {
        App.Quitting += () => AppQuit?.Invoke();
        if (!IsPlayerThere) return;
        BeginVisit();
        App.FocusChanged += OnFocusChanged;
        FrameLoop.Each(FramePoint.Update, () => ServerService.User.CoreData.PlayTime += IsPlayerThere ? Time.UnscaledDelta : 0);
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

    void BeginVisit()
    {
        bool wasHere = DateTime.TryParseExact(Preferences.GetString(LastLoginKey), Format, CultureInfo.InvariantCulture, DateTimeStyles.None, out var left);
        TimeSinceLastLogin = wasHere ? ServerService.Server.ServerTimeUTCNow - left : TimeSpan.Zero;
        openedAppTime = OutsideWorld.UtcNow;
    }
}
