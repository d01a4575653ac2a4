using System.Diagnostics;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Client.Gallery;
using Lexaloo.Common.Localisation;
using Lexaloo.Tests;
using Lexaloo.Ui;
using Lightbox;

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
        MeasurePreviews();
    }

    /// <summary>From the end of a long press on a word to its meaning on the screen, each word for the first time.</summary>
    private static void MeasurePreviews()
    {
        var clock = new ManualClock();
        using var stage = new Stage(clock, new Host(DrawnScreen.Device));
        using var app = new SampleApp();
        using var screen = new DrawnScreen(stage);
        var shown = SampleIndex.Show("DictionarySamples/Preview", app.Root)!;
        var times = new List<double>();
        foreach (var word in (string[])["", "HOUSE", "RIVER", "GARDEN", "LIGHT", "STONE", "BREAD", "WINDOW"])
        {
            var start = Stopwatch.GetTimestamp();
            if (word != "")
                shown = app.Root.DictionaryUIManager.ShowDictionaryPreviewDialog(word, null);
            do Frame();
            while (!shown.IsCompleted);
            Frame();
            times.Add(Stopwatch.GetElapsedTime(start).TotalNanoseconds);
            app.Root.DialogManager.ForceCloseAllDialogs();
            for (var frame = 0; frame < 60; frame++)
                Frame();
        }
        // The first one entered a board, too.
        times.RemoveAt(0);
        Measure.PrintMedian("from a long press to the meaning", times);

        void Frame()
        {
            clock.Advance(1 / 60.0);
            stage.RunFrame();
            screen.Draw();
        }
    }
}
