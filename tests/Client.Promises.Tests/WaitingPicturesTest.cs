using System.Globalization;
using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

/// <summary>What a player sees while he waits for what he does.</summary>
public sealed class WaitingPicturesTest
{
    private const double Way = 1.5;

    private static readonly float[] Moments =
    [
        .. (Environment.GetEnvironmentVariable("MOMENTS") ?? "0.1 0.5 1 2 3.5 7")
            .Split(' ')
            .Select(static moment => float.Parse(moment, CultureInfo.InvariantCulture)),
    ];

    /// <summary>
    /// Draws each deed that "DEEDS" names, or all, into the folder "PICTURES", some moments after the tap. Each way takes 1.5
    /// seconds. What "TAPS" names follows each. "SCREEN" names a device, or the size of a window, as in "1920x1080", and
    /// "MOMENTS" other ones, as in "0.1 0.3 3". Where a deed doesn't find its way on a small screen, "HEIGHT" lowers a window
    /// once it has begun.
    /// </summary>
    [Fact(Explicit = true)]
    public void Each_deed()
    {
        var folder = Environment.GetEnvironmentVariable("PICTURES") ?? "pictures";
        Directory.CreateDirectory(folder);
        foreach (var deed in Deeds.Chosen)
            try
            {
                Draw(deed, Path.Combine(folder, deed.Name.Replace(' ', '-')));
            }
            catch (Exception e)
            {
                File.WriteAllText(Path.Combine(folder, $"{deed.Name}.txt"), e.Message);
            }
            finally
            {
                SlowLine.Steady = null;
            }
    }

    /// <summary>
    /// A player who has begun some things opens the game again, and taps on what "TAPS" names, one after the other, as in
    /// "EventsHomeTab;text Crossword". After the start and each tap it draws the same moments. "FROM" names the deed that he
    /// was about to do before. Among the taps "unlock Leaderboards" opens what he hasn't played enough for, and
    /// "sleep 1.08:30" has the machine sleep for a day and more.
    /// </summary>
    [Fact(Explicit = true)]
    public void Each_tap()
    {
        var folder = Environment.GetEnvironmentVariable("PICTURES") ?? "pictures";
        Directory.CreateDirectory(folder);
        using var log = new RecordedLog();
        var first = Environment.GetEnvironmentVariable("FROM") ?? "a word in a game";
        using var game = Begin(Deeds.Find(first));
        try
        {
            var tongue = Environment.GetEnvironmentVariable("TONGUE");
            if (tongue is not null)
            {
                // Its texts and prices are known from an earlier start.
                game.Open(tongue);
                game.Stage.Run(5);
            }
            SlowLine.Steady = Way;
            game.Open(tongue ?? "en_US");
            Draw(game, Path.Combine(folder, "00-start"));
            DrawTaps(game, folder);
        }
        finally
        {
            SlowLine.Steady = null;
        }
    }

    private static void DrawTaps(TestGame game, string folder)
    {
        var number = 0;
        foreach (
            var tap in (Environment.GetEnvironmentVariable("TAPS") ?? "").Split(
                ';',
                StringSplitOptions.RemoveEmptyEntries
            )
        )
        {
            var text = tap.StartsWith("text ", StringComparison.Ordinal) ? tap[5..] : null;
            if (tap == "back")
                game.Back();
            else if (tap.StartsWith("sleep ", StringComparison.Ordinal))
                game.Sleep(TimeSpan.Parse(tap[6..], CultureInfo.InvariantCulture));
            else if (tap.StartsWith("unlock ", StringComparison.Ordinal))
                ModelRoot.Instance!.FeatureProgressionManager.OverrideUnlockFeature(
                    Enum.Parse<MilestoneFeatureNames>(tap[7..])
                );
            else
                game.Until(() =>
                    text is null
                        ? game.Stage.CanTap(tap) && game.Stage.Tap(tap)
                        : game.Stage.CanTapText(text) && game.Stage.Tap(text: text)
                );
            Draw(game, Path.Combine(folder, $"{++number:00}-{string.Join('-', tap.Split(' ', '/', ':'))}"));
        }
    }

    private static TestGame Begin(Deed deed)
    {
        var game = deed.MakeGame();
        if (Environment.GetEnvironmentVariable("SCREEN") is { } screen)
            game.Device =
                screen.Split('x') is [var width, var height]
                && int.TryParse(width, out var x)
                && int.TryParse(height, out var y)
                    ? Lightbox.Device.Window1280 with
                    {
                        Width = x,
                        Height = y,
                    }
                    : Lightbox.Device.Find(screen)!;
        try
        {
            deed.Begin(game);
            if (
                int.TryParse(Environment.GetEnvironmentVariable("HEIGHT"), CultureInfo.InvariantCulture, out var height)
            )
            {
                Lightbox.Display.SetSize(game.Device.Width, height, fullScreen: false);
                game.Device = game.Device with { Height = height };
            }
            game.Settle();
            return game;
        }
        catch
        {
            // Else the next deed would find its managers.
            game.Dispose();
            throw;
        }
    }

    private static void Draw(Deed deed, string file)
    {
        using var log = new RecordedLog();
        using var game = Begin(deed);
        game.Stage.Picture($"{file}-0.0.png");
        SlowLine.Steady = Way;
        deed.Tap(game);
        Draw(game, file);
        DrawTaps(game, Directory.CreateDirectory($"{file}-then").FullName);
    }

    private static void Draw(TestGame game, string file)
    {
        var passed = 0f;
        foreach (var moment in Moments)
        {
            game.Stage.Run(moment - passed);
            passed = moment;
            game.Stage.Picture(string.Create(CultureInfo.InvariantCulture, $"{file}-{moment:0.0}.png"));
        }
    }
}
