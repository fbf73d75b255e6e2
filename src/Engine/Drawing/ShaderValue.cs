using System.Numerics;

namespace Lumavale.Engine;

/// <summary>One to four numbers for a shader: a number, a vector or a colour. Authors write "0.5", "1 2", "1 1 0 0" or a colour.</summary>
public readonly record struct ShaderValue(Vector4 Numbers, int Count)
{
    public static implicit operator ShaderValue(float value) => new(new Vector4(value, 0, 0, 0), 1);

    public static implicit operator ShaderValue(Vector2 value) => new(new Vector4(value, 0, 0), 2);

    public static implicit operator ShaderValue(Vector4 value) => new(value, 4);

    public static implicit operator ShaderValue(Color color) => new(new Vector4(color.R, color.G, color.B, color.A), 4);

    public float Number => Numbers.X;

    public Color Color => new(Numbers.X, Numbers.Y, Numbers.Z, Numbers.W);

    public static ShaderValue Parse(string text)
    {
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length is 0 or > 4 || !NumberText.TryRead(words[0], out _)) return Color.Parse(text);
        var numbers = new Vector4();
        for (int i = 0; i < words.Length; i++) numbers[i] = NumberText.Read(words[i]);
        return new ShaderValue(numbers, words.Length);
    }
}
