using Lexaloo.Client.Gallery;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Gallery;

/// <summary>Looks whether texts that say a time go on by themselves.</summary>
internal static class Clocks
{
    /// <summary>Then at least the minutes of each are others.</summary>
    private const float Jump = 61;

    /// <summary>Past the first minute, from which on a clock counts seconds and minutes.</summary>
    private const float Watched = 68;

    /// <summary>No clock is later than that.</summary>
    private const float Lateness = 1.2f;

    /// <summary>A line for each text that says an old time.</summary>
    public static string[] FindStopped(SampleStage sample)
    {
        var before = Texts(sample).ToDictionary(static text => text, Ask);
        sample.Skip(Jump);
        UITextualBinderBase[] clocks =
        [
            .. before.Where(static text => Ask(text.Key) != text.Value).Select(static text => text.Key),
        ];
        if (clocks.Length == 0)
            return [];
        sample.Run(Watched);
        var shown = Array.ConvertAll(clocks, static text => text.TextValue);
        sample.Run(Lateness);
        return
        [
            .. clocks
                .Zip(shown)
                .Where(static clock =>
                    clock.First.IsOn && clock.First.TextValue == clock.Second && Ask(clock.First) != clock.Second
                )
                .Select(static clock => $"{clock.First.Object.Path} still says \"{clock.Second}\""),
        ];
    }

    private static IEnumerable<UITextualBinderBase> Texts(SampleStage sample) =>
        sample
            .Stage.Stage.Roots.SelectMany(static root => root.Below<UITextualBinderBase>())
            .Where(static text => text is UILocLabelBinder or UILabelBinder && text.HasValidTextTargets);

    /// <summary>What it would say if it were bound now. It stays as it is.</summary>
    private static string Ask(UITextualBinderBase text)
    {
        var shown = text.TextValue;
        text.ForceBind();
        var now = text.TextValue;
        text.TextValue = shown;
        return now;
    }
}
