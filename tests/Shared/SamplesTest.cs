/*
 * Loads the assembly under test, opens its samples one after another, each in a fresh app, and
 * gathers what goes wrong as lines of text. The test fails if any line is left, so one run names
 * the problems of all samples. Open looks at a sample three times within the same app: as it first
 * appears, in German, and in German at 1280 by 800. Cut texts, logged errors and exceptions all go
 * into one list per sample.
 */
using System.Reflection;
using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Common.Localisation;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>Opens what the gallery shows of the project that these tests belong to.</summary>
public sealed class SamplesTest
{
    private const double LongestShowing = 60;
    private const double SettleSeconds = 1.5;

    private static readonly Device Phone = Device.Window1280 with { Width = 375, Height = 812 };

    /// <summary>
    /// The name comes from the test assembly's own, so "X.Tests" loads "X", and the same source
    /// serves several projects.
    /// </summary>
    private static readonly Assembly Project = Assembly.Load(
        typeof(SamplesTest).Assembly.GetName().Name!.Replace(".Tests", "", StringComparison.Ordinal)
    );

    [Fact]
    public void All_open_without_a_mistake_and_have_room_for_their_texts()
    {
        // The order is fixed so that two runs give lists that can be compared. An empty text means
        // that no sample had a problem.
        var problems = string.Join('\n', SampleIndex.In(Project).Order().SelectMany(Open));
        Assert.True(problems == "", problems);
    }

    /// <returns>What is wrong, a line each.</returns>
    private static string[] Open(string address)
    {
        // While this log records, TestProcess doesn't keep errors for itself, so they have to be
        // picked out of the log below.
        using var log = new RecordedLog();
        var problems = new List<string>();
        try
        {
            using var app = new TestApp(static table => table.AddAllFeatures(), device: Phone);
            // Portraits may show before anything asks for it.
            app.Get<ExternalAssetManager>();
            ShowPlaces();
            var showing = SampleIndex.Show(address, ModelRoot.Instance)!;
            // Steps of 0.1 up to 60 make about 600 runs before the sample is given up.
            for (var left = LongestShowing; !showing.IsCompleted && left > 0; left -= 0.1)
                app.Run(0.1);
            // This also catches a sample that is still loading when the time is over. It has no
            // exception then, and nothing follows the colon.
            if (!showing.IsCompletedSuccessfully)
                problems.Add($"doesn't appear: {showing.Exception?.InnerException?.Message}");
            Look("");
            app.Kit<LocalizationManager>().ChooseLanguage(LocaleCode.DE);
            Look("in German ");
            Display.SetSize(1280, 800, fullScreen: false);
            Look("in German on a tablet ");

            // A picture for the sample before may come when the folder for it has gone.
            var mistakes = log.Messages.Where(static one =>
                one.Level == LogLevel.Error && one.Name != typeof(FilesCache).FullName
            );
            problems.AddRange(mistakes.Select(static one => $"{one.Message} {one.Exception?.Message}"));

            // The run comes first so that a new language or size has reached the layout before the
            // texts are measured.
            void Look(string where)
            {
                app.Run(SettleSeconds);
                problems.AddRange(app.Stage.CutTexts.Select(text => $"{where}has too little room: {text.Trim()}"));
            }
        }
        catch (Exception e)
        {
            problems.Add(e.Message);
        }
        // An exception ends up here too, together with what was found before it. The same line is
        // kept once, but a text cut in both languages gives two lines, as their prefixes differ.
        return [.. problems.Distinct().Select(problem => $"{address} {problem}")];
    }

    /// <summary>What stands above all scenes of the game, as far as this project knows it.</summary>
    private static void ShowPlaces()
    {
        _ = new SceneObject("DialogRoot", box: false) { Layer = Layers.Dialog };
        Show("ui/Veil");
        Show("ui/TooltipVeil");
        if (TypeIndex.Find("DialogInventoryHUDViewModel") is not null)
            Show("board/InventoryBar");
        if (TypeIndex.Find("InlineNotificationsRootViewModel") is not null)
            Show("people/InlineNotifications");

        static void Show(string address) => Content.Load<SceneObject>(address).WaitInPlace()!.Clone(null);
    }
}
