using System.Numerics;
using Lumavale.Engine;

namespace Lumavale;

/// <summary>What the player sees first.</summary>
static class FirstScene
{
    public static void Open()
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Background = Color.Parse("#FFF6EA");
        var town = new SceneObject("Town").Add<Sprite>();
        town.Picture = Assets.Load<Picture>("backgrounds/town");
        string[] pieces = [.. Assets.Keys<Picture>("pieces").Where(k => k.Contains("piece-"))];
        for (int i = 0; i < 49; i++)
        {
            var piece = new SceneObject("Piece") { LocalPosition = new Vector2(i % 7 - 3, i / 7 - 3) }.Add<Sprite>();
            piece.Picture = Assets.Load<Picture>(pieces[(i * 5 + i / 7) % pieces.Length]);
        }
    }
}
