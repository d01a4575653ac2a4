namespace Lexaloo.ContentTool;

/// <summary>An instrument struck once.</summary>
internal sealed record Note(Partial[] Instrument, Pitch Pitch, double At, double Loud)
{
    public double End => At + Instrument.Max(partial => partial.Seconds);

    public static Note Read(RecipeLine line, Partial[] instrument)
    {
        var from = FrequencyOf(line, line.Value);
        var to = line.Take("to") is { } end ? FrequencyOf(line, end) : from;
        return new(
            instrument,
            new Pitch(from, to, line.Take("within", 0.1, 0.001, 5)),
            line.Take("at", 0, 0, 10),
            line.Take("loud", 1, 0.001, 10)
        );
    }

    public void AddTo(Span<double> samples, Random random)
    {
        foreach (var partial in Instrument)
            partial.AddTo(samples[(int)(At * WavFile.Rate)..], Pitch, Loud, random);
    }

    private static double FrequencyOf(RecipeLine line, string note) =>
        Pitch.Find(note) ?? throw line.Mistake($"{note} is no note: write C5, F#4 or Bb3");
}
