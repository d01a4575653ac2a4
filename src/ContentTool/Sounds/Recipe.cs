namespace Lexaloo.ContentTool;

/// <summary>The notes of one sound, the room around them, and how loud it is in the end.</summary>
internal sealed class Recipe
{
    // A little below where it would clip.
    private const double MostPeak = 0.95;
    private const double Inaudible = 0.0005;
    private const int FadeSamples = WavFile.Rate / 100;

    private readonly List<Note> _notes = [];
    private readonly RecipeLine _loudness;
    private readonly double _room;

    private Recipe(string file, IReadOnlyDictionary<string, Partial[]> instruments)
    {
        RecipeLine? loudness = null;
        foreach (var line in RecipeLine.ReadAll(file))
        {
            if (line.Subject == "loudness")
                loudness = line;
            else if (line.Subject == "room")
                _room = line.ReadValue(0, 1);
            else if (instruments.TryGetValue(line.Subject, out var instrument))
                _notes.Add(Note.Read(line, instrument));
            else
                throw line.Mistake($"there is no instrument {line.Subject}: {string.Join(", ", instruments.Keys)}");
            line.End();
        }
        _loudness = loudness ?? throw new ContentException(file, 1, "the sound has no loudness");
        if (_notes.Count == 0)
            throw new ContentException(file, 1, "the sound has no notes");
    }

    /// <returns>A WAV file, always the same for the same recipe.</returns>
    public static byte[] Play(string file, IReadOnlyDictionary<string, Partial[]> instruments) =>
        new Recipe(file, instruments).Play();

    private byte[] Play()
    {
        var sound = new double[(int)((_notes.Max(note => note.End) + Room.Seconds) * WavFile.Rate)];
        var random = new Random(1);
        foreach (var note in _notes)
            note.AddTo(sound, random);
        // Each hears other reflections, and the sound still comes from the middle.
        double[][] ears = [Room.Add(sound, _room, ear: 0), Room.Add(sound, _room, ear: 1)];
        var louder = Math.Pow(10, (Loudness.Of([ears[0]]) - Loudness.Of([ears[1]])) / 20);
        ears[1] = Array.ConvertAll(ears[1], sample => louder * sample);

        var gain = Math.Pow(10, (_loudness.ReadValue(-60, 0) - Loudness.Of(ears)) / 20);
        var peak = gain * ears.Max(ear => ear.Max(Math.Abs));
        if (peak > MostPeak)
            throw _loudness.Mistake($"that loud it clips by {20 * Math.Log10(peak / MostPeak):0.0} decibels");
        var end = ears.Max(ear => Array.FindLastIndex(ear, sample => gain * Math.Abs(sample) > Inaudible));
        return WavFile.Write(Array.ConvertAll(ears, ear => Finish(ear[..end], gain)));
    }

    // Ends without a click.
    private static double[] Finish(double[] ear, double gain)
    {
        for (var i = 0; i < ear.Length; i++)
            ear[i] *= gain * Math.Min(1, (double)(ear.Length - i) / FadeSamples);
        return ear;
    }
}
