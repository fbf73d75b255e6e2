using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Lumavale.Engine;

// Where the window stands: as the player left it, or else upright in the middle of the monitor.
public sealed unsafe partial class Window
{
    const string PlaceKey = "Window.Place", MaximisedKey = "Window.Maximised";

    /// <summary>Nanoseconds after which a change of the window counts as finished. While it is dragged, the system reports every step.</summary>
    const ulong SettledAfter = 500_000_000;

    /// <summary>The window's place is used again only if at least this many pixels of it are in sight, or nobody could take hold of it.</summary>
    const int LeastInSight = 60;

    readonly bool isPlaceKept;
    ulong movedAt = SDL_GetTicksNS(); // 0 when no change waits to be kept

    /// <summary>
    /// The place that the system has first given the window, which is not always the one asked for. So only a place that differs is the player's choice, and
    /// kept.
    /// </summary>
    SDL_Rect? firstPlace;

    static SDL_Rect? KeptPlace
    {
        get
        {
            string[] words = Preferences.GetString(PlaceKey).Split(' ');
            if (words.Length != 4) return null;
            int[] numbers = new int[4];
            for (int i = 0; i < 4; i++)
                if (!int.TryParse(words[i], out numbers[i])) return null;
            var place = new SDL_Rect { x = numbers[0], y = numbers[1], w = numbers[2], h = numbers[3] };
            return place.w > 0 && place.h > 0 ? place : null;
        }
    }

    SDL_Window* Create(string title, Vector2? size, SDL_WindowFlags flags)
    {
        if (size is { } wanted) return SDL_CreateWindow(title, (int)wanted.X, (int)wanted.Y, flags);
        var place = KeptPlace is { } kept && FindRoom(&kept) is { } room ? Fit(kept, room) : LargestUpright();
        var window = SDL_CreateWindow(title, place.w, place.h, flags | (Preferences.Has(MaximisedKey) ? SDL_WindowFlags.SDL_WINDOW_MAXIMIZED : 0));
        if (window != null) SDL_SetWindowPosition(window, place.x, place.y);
        return window;
    }

    void KeepPlace()
    {
        if (movedAt == 0 || SDL_GetTicksNS() - movedAt < SettledAfter) return;
        movedAt = 0;
        var state = SDL_GetWindowFlags(window);
        if (!isPlaceKept || (state & (SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_HIDDEN)) != 0) return;
        if ((state & SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) != 0)
        {
            Preferences.Set(MaximisedKey, 1);
            return;
        }
        Preferences.Delete(MaximisedKey);
        SDL_Rect now;
        SDL_GetWindowPosition(window, &now.x, &now.y);
        SDL_GetWindowSize(window, &now.w, &now.h);
        firstPlace ??= now;
        if (!now.Equals(firstPlace)) Preferences.Set(PlaceKey, $"{now.x} {now.y} {now.w} {now.h}");
    }

    /// <summary>The area that the monitor at this place has for windows; null when no monitor shows enough of the place.</summary>
    static SDL_Rect? FindRoom(SDL_Rect* place)
    {
        SDL_Rect room, shown;
        if (!SDL_GetDisplayUsableBounds(SDL_GetDisplayForRect(place), &room)) return null;
        if (!SDL_GetRectIntersection(place, &room, &shown)) return null;
        return shown.w >= LeastInSight && shown.h >= LeastInSight ? room : null;
    }

    /// <summary>Makes the place no larger than the room, and keeps the window's title bar from lying above it, out of reach.</summary>
    static SDL_Rect Fit(SDL_Rect place, SDL_Rect room) =>
        place with { y = Math.Max(place.y, room.y), w = Math.Min(place.w, room.w), h = Math.Min(place.h, room.h) };

    /// <summary>A window in the design's shape, at most nine tenths as tall as the monitor.</summary>
    static SDL_Rect LargestUpright()
    {
        SDL_Rect room;
        if (!SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &room)) room = new SDL_Rect { w = 1920, h = 1080 };
        const float ratio = 1080f / 1920;
        float height = Math.Min(room.h * .9f, room.w / ratio);
        return new SDL_Rect
        {
            x = (int)SDL_WINDOWPOS_CENTERED,
            y = (int)SDL_WINDOWPOS_CENTERED,
            w = (int)MathF.Round(height * ratio),
            h = (int)MathF.Round(height),
        };
    }
}
