using System.Runtime.InteropServices;
using System.Text;

namespace Lexaloo.ContentTool;

internal static class WavFile
{
    /// <summary>Samples a second in each channel.</summary>
    public const int Rate = 48_000;

    private const int SampleBytes = sizeof(short);
    private const int HeaderBytes = 36;

    /// <param name="channels">As long as each other, with samples from -1 to 1.</param>
    public static byte[] Write(double[][] channels)
    {
        var file = new MemoryStream();
        using var writer = new BinaryWriter(file, Encoding.ASCII);
        var frameBytes = channels.Length * SampleBytes;
        var dataBytes = channels[0].Length * frameBytes;
        writer.Write("RIFF"u8);
        writer.Write(HeaderBytes + dataBytes);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)channels.Length);
        writer.Write(Rate);
        writer.Write(Rate * frameBytes);
        writer.Write((short)frameBytes);
        writer.Write((short)(8 * SampleBytes));
        writer.Write("data"u8);
        writer.Write(dataBytes);
        for (var i = 0; i < channels[0].Length; i++)
        {
            foreach (var channel in channels)
                writer.Write((short)Math.Round(channel[i] * short.MaxValue));
        }
        return file.ToArray();
    }

    /// <summary>Lays sounds over each other.</summary>
    /// <param name="files">Written here, with two channels each.</param>
    /// <param name="seconds">Of the whole; what sounds on is cut off.</param>
    public static byte[] Mix(IEnumerable<(double At, byte[] File)> files, double seconds)
    {
        var length = (int)(seconds * Rate);
        double[][] ears = [new double[length], new double[length]];
        foreach (var (at, file) in files)
        {
            var samples = MemoryMarshal.Cast<byte, short>(file.AsSpan(HeaderBytes + 8));
            var start = (int)(at * Rate);
            for (var i = 0; i < samples.Length && start + i / 2 < length; i++)
                ears[i % 2][start + i / 2] += (double)samples[i] / short.MaxValue;
        }
        return Write(Array.ConvertAll(ears, static ear => Array.ConvertAll(ear, static one => Math.Clamp(one, -1, 1))));
    }
}
