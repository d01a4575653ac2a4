using System.Globalization;

namespace Lexaloo.Tests;

/// <summary>Copies of a file as a bad disk, a cut connection or a forger would leave it.</summary>
public static class Damage
{
    private static readonly byte[] TellingBytes = [0x00, 0x01, 0x3F, 0x40, 0x7F, 0x80, 0xFE, 0xFF];

    /// <summary>DAMAGE_ROUNDS in the environment asks for a longer search than a test run has time for.</summary>
    private static readonly int Rounds = int.Parse(
        Environment.GetEnvironmentVariable("DAMAGE_ROUNDS") ?? "3000",
        CultureInfo.InvariantCulture
    );

    public static IEnumerable<byte[]> CopiesOf(byte[] file)
    {
        for (var round = 0; round < Rounds; round++)
        {
            var random = new Random(round);
            var copy = file.ToList();
            for (var wounds = random.Next(1, 5); wounds > 0 && copy.Count > 0; wounds--)
                Wound(copy, random);
            yield return [.. copy];
        }
    }

    private static void Wound(List<byte> file, Random random)
    {
        var start = random.Next(file.Count);
        var length = Math.Min(random.Next(1, 9), file.Count - start);
        switch (random.Next(6))
        {
            case 0:
                file.RemoveRange(start, file.Count - start);
                break;
            case 1:
                file.RemoveRange(start, length);
                break;
            case 2:
                file.InsertRange(random.Next(file.Count), file.GetRange(start, length));
                break;
            case 3:
                file.InsertRange(start, Enumerable.Repeat(TellingBytes[random.Next(TellingBytes.Length)], length));
                break;
            case 4:
                file[start] = TellingBytes[random.Next(TellingBytes.Length)];
                break;
            default:
                file[start] ^= (byte)(1 << random.Next(8));
                break;
        }
    }
}
