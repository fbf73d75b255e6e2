using System.Numerics;
using Lumavale.Backend;
using Lumavale.Engine;
using Lumavale.Framework;
using Lumavale.Match3;

namespace Lumavale;

/// <summary>Something that a board does and that is worth looking at: the files below <c>content/moments</c>.</summary>
public sealed class KeyMoment : Asset
{
    public required Match3Level Level { get; set; }

    /// <summary>One cell for a tap ("3, 2"), two for a swap ("3, 2, 4, 2"). Without any, the board is only looked at.</summary>
    public int[] Move { get; set; } = [];

    /// <summary>The booster that the move uses; null for none.</summary>
    public string? Booster { get; set; }

    /// <summary>Frames for which the new board is left alone before the move.</summary>
    public int Before { get; set; } = 60;

    /// <summary>Frames from one picture to the next.</summary>
    public int Every { get; set; } = 4;

    public int Pictures { get; set; } = 18;

    /// <summary>Makes the move on the board that is on the screen.</summary>
    public void Make()
    {
        var service = Service.Get<Match3Service>();
        Service.Get<Match3BoosterService>().SetEnabledBooster(Booster);
        if (Move is [var x, var y]) service.BoardUI!.SetPendingTap((x, y));
        else if (Move is [var fromX, var fromY, var toX, var toY])
            service.BoardUI!.SetPendingSwap(service.BoardController!.BoardState.Tiles[fromX, fromY]!, (toX, toY));
    }
}

/// <summary>Plays the key moments and makes a sheet of pictures of each: <c>./play --offscreen --moments FOLDER</c>.</summary>
static class KeyMoments
{
    [Option("Saves a sheet of pictures for each key moment of the board in this folder, and ends. "
        + "FOLDER=combo saves only moments whose names begin with \"combo\"")]
    static async Task Moments(string folder)
    {
        Program.EndsByItself = true;
        var (path, start) = folder.Split('=') is [var first, var second] ? (first, second) : (folder, "");
        var moments = Assets.LoadAll<KeyMoment>("moments").Where(moment => Path.GetFileName(moment.Key).StartsWith(start, StringComparison.Ordinal)).ToList();
        if (moments.Count == 0) throw new FormatException("There is no such moment");
        FilmStrip.OpenScreen(moments.Max(moment => moment.Pictures));
        var place = new SceneObject("Test level");
        Scenes.Keep(place);
        place.Add<Match3TestLevel>().TestLevel = moments[0].Level;
        bool isLoaded = false;
        EventManager.Listen<LevelLoadedEvent>(() => isLoaded = true);
        await Wait.Until(() => isLoaded);
        foreach (var moment in moments) await Save(moment, Path.Combine(path, Path.GetFileName(moment.Key) + ".png"));
        App.Quit();
    }

    static async Task Save(KeyMoment moment, string file)
    {
        var service = Service.Get<Match3Service>();
        await service.EndLevel();
        Service.Get<Match3LevelService>().CurrentLevel = moment.Level;
        service.PlayLevel();
        await Wait.Frames(moment.Before);

        moment.Make();
        var tiles = service.BoardController!.BoardState.Tiles;
        float cells = Math.Max(tiles.Width, tiles.Height) + 1.4f; // with the board's frame
        var middle = new Vector2(tiles.Width - 1, 1 - tiles.Height) / 2; // the board's rows run down
        var pictures = await FilmStrip.Record(() => middle, cells, moment.Every, moment.Pictures);
        var sheet = FilmStrip.Show(pictures);
        await Wait.At(FramePoint.EndOfFrame);
        Display.Save(file);
        sheet.Destroy();
        foreach (var picture in pictures) picture.Picture.Dispose();
    }
}
