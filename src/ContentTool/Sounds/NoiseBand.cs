namespace Lexaloo.ContentTool;

/// <summary>Noise around a frequency that may move; about as loud as a tone there.</summary>
internal sealed class NoiseBand(double octaves, Random random)
{
    // Of the band's width to its middle.
    private readonly double _width = Math.Pow(2, octaves / 2) - Math.Pow(2, -octaves / 2);
    private double _band;
    private double _low;

    public double Next(double frequency)
    {
        var noise = 2 * random.NextDouble() - 1;
        var turn = Math.Tan(Math.PI * frequency / WavFile.Rate);
        var high = (noise - (_width + turn) * _band - _low) / (1 + turn * (_width + turn));
        var band = _band + turn * high;
        var low = _low + turn * band;
        _band = band + turn * high;
        _low = low + turn * band;
        return band * _width * Math.Sqrt(WavFile.Rate / (Math.PI * _width * frequency));
    }
}
