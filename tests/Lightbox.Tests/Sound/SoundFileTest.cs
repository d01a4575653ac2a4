/*
 * Reads a short tone from an Ogg and a WAV file, checks its channels, length, pitch and loudness,
 * and checks that files cut short are refused.
 */
using Lightbox;

namespace Lexaloo.Tests.Sounds;

public class SoundFileTest
{
    [Theory]
    [InlineData("tone.ogg", 2, 1000, 500)]
    [InlineData("tone.wav", 1, 1000, 1000)]
    public void Files_sound_as_they_were_recorded(string file, int channels, int left, int right)
    {
        using var stream = Open(file);

        var clip = SoundFile.Read("tone", stream);

        Assert.Equal(channels, clip.Channels);
        Assert.Equal(0.1f, clip.Seconds, 0.001f);
        Assert.Equal(left, FrequencyOf(clip, 0), 20f);
        // With one channel this measures channel 0 again, hence the same frequency twice in the
        // WAV row.
        Assert.Equal(right, FrequencyOf(clip, channels - 1), 20f);
        Assert.Equal(16384, clip.Samples.Max(), 2000f);
    }

    [Theory]
    [InlineData("tone.ogg", 0)]
    [InlineData("tone.ogg", 100)]
    [InlineData("tone.wav", 30)]
    public void A_damaged_file_is_refused(string file, int length)
    {
        using var stream = Open(file);
        var start = new byte[length];
        stream.ReadExactly(start);

        Assert.ThrowsAny<Exception>(() => SoundFile.Read("tone", new MemoryStream(start)));
    }

    private static FileStream Open(string file) =>
        File.OpenRead(Path.Combine(Repository.Root, "tests/Lightbox.Tests/Sound", file));

    /// <summary>
    /// Counts the rises through zero in one channel of the interleaved samples. 500 Hz over 0.1 s
    /// give about 50, and 50 / 0.1 = 500; one rise more or less shifts the result by 10 Hz.
    /// </summary>
    private static float FrequencyOf(SoundClip clip, int channel)
    {
        var samples = clip.Samples.Where((_, i) => i % clip.Channels == channel).ToArray();
        return samples.Zip(samples.Skip(1)).Count(pair => pair.First < 0 && pair.Second >= 0) / clip.Seconds;
    }
}
