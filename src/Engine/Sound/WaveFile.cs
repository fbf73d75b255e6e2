using System.Buffers.Binary;
using System.Text;

namespace Lumavale.Engine;

/// <summary>Takes the finished mix and writes it as a WAV file, 16 bits and 48 kHz, until it is disposed.</summary>
[NotPatchable]
sealed class WaveFile : IDisposable
{
    const int HeaderSize = 44;

    readonly FileStream file;

    public WaveFile(string path)
    {
        file = File.Create(path);
        file.Write(new byte[HeaderSize]);
        Sounds.Mixed += Write;
    }

    public void Dispose()
    {
        Sounds.Mixed -= Write;
        lock (file)
        {
            int size = (int)file.Length - HeaderSize;
            byte[] header = new byte[HeaderSize];
            Encoding.ASCII.GetBytes("RIFF....WAVEfmt ", header);
            Encoding.ASCII.GetBytes("data", header.AsSpan(36));
            Number(4, size + HeaderSize - 8);
            Number(16, 16); // bytes of the format, which follows
            Number(20, 1 | 2 << 16); // plain samples, two channels
            Number(24, SoundBuffer.Rate);
            Number(28, SoundBuffer.Rate * 4); // bytes a second
            Number(32, 4 | 16 << 16); // bytes a frame, bits a sample
            Number(40, size);
            file.Position = 0;
            file.Write(header);
            file.Dispose();

            void Number(int at, int value) => BinaryPrimitives.WriteInt32LittleEndian(header.AsSpan(at), value);
        }
    }

    void Write(ReadOnlySpan<float> mix)
    {
        lock (file)
        {
            if (!file.CanWrite) return;
            Span<byte> sample = stackalloc byte[2];
            try
            {
                foreach (float value in mix)
                {
                    BinaryPrimitives.WriteInt16LittleEndian(sample, (short)MathF.Round(Math.Clamp(value, -1, 1) * short.MaxValue));
                    file.Write(sample);
                }
            }
            catch (IOException error)
            {
                Sounds.Mixed -= Write;
                EngineLog.Exception(error, file.Name);
            }
        }
    }
}
