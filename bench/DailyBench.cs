using Lexaloo.Backend;
using Lexaloo.Common.Localisation;
using Lexaloo.Tests;

namespace Lexaloo.Bench;

/// <summary>What the back end does for a day: ten boards in a language, and the meanings of words.</summary>
internal static class DailyBench
{
    private static readonly string[] Words = ["AARDVARK", "HOUSE", "QUARTZ", "XYZZY", "ZYGOTE"];

    public static void Run()
    {
        var day = GameDay.Of(DateTimeOffset.UnixEpoch.AddDays(20_000));
        foreach (var language in (LocaleCode[])[LocaleCode.EN, LocaleCode.DE, LocaleCode.PT])
        {
            DailyBoards.Make(TestContent.Backend, day, language);
            Measure.Case($"ten boards, {language}", () =>
                DailyBoards.Make(TestContent.Backend, day = day.AddDays(1), language)
            );
        }
        var file = new MeaningFile(TestContent.Backend);
        var word = 0;
        Measure.Case("a word's meaning", () => file.Find(Words[word++ % Words.Length]));
    }
}
