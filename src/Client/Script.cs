using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Lightbox;

namespace Lexaloo.Client;

/// <summary>
/// Drives a screen from lines such as "tap Play" or "run 0.5". Names with blanks stand in quotes; what follows a # is
/// for the reader.
/// </summary>
/// <param name="start">Opens the whole game.</param>
/// <param name="show">Shows a template or a sample.</param>
internal sealed class Script(TestStage stage, TextWriter output, Action start, Action<string> show)
{
    private const string Lines = """
        start
        show ADDRESS
        until NAME-OR-TEXT
        run SECONDS
        tap NAME
        tap NAME twice
        tap text TEXT
        hold NAME SECONDS
        drag NAME to NAME
        drag NAME to NAME at X Y
        drag NAME by X Y
        turn NAME NOTCHES
        pinch NAME FACTOR
        put FINGER on NAME
        move FINGER by X Y
        lift FINGER
        use touch
        use mouse
        press KEY
        type TEXT
        describe
        picture FILE
        film NAME into FOLDER
        cut
        """;

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    private bool _hasBackend;
    private FilmRecorder? _film;

    /// <exception cref="InvalidOperationException">Names the line that can't be played, and why.</exception>
    public void Run(IEnumerable<string> lines)
    {
        var number = 0;
        foreach (var line in lines)
        {
            number++;
            var words = Split(line);
            if (words.Count == 0)
                continue;
            try
            {
                Play(words);
            }
            catch (Exception error)
                when (error
                        is InvalidOperationException
                            or FormatException
                            or ArgumentException
                            or IOException
                            or UnauthorizedAccessException
                )
            {
                throw new InvalidOperationException($"line {number}: {line.Trim()}: {error.Message}", error);
            }
        }
    }

    private void Play(List<string> words)
    {
        switch (words)
        {
            case ["show", var address]:
                show(address);
                _hasBackend = true;
                break;
            case ["start"]:
                start();
                _hasBackend = true;
                stage.Frame();
                break;
            case ["tap", "text", var text]:
                stage.Tap(text: text);
                break;
            case ["tap", var name]:
                stage.Tap(name);
                break;
            case ["tap", var name, "twice"]:
                stage.DoubleTap(name);
                break;
            case ["hold", var name, var seconds]:
                stage.Hold(name, Number(seconds));
                break;
            case ["turn", var name, var notches]:
                stage.Turn(name, Number(notches));
                break;
            case ["pinch", var name, var factor]:
                stage.Pinch(name, Number(factor));
                break;
            case ["use", "touch"]:
                stage.UsesTouch = true;
                break;
            case ["use", "mouse"]:
                stage.UsesTouch = false;
                break;
            case ["put", var finger, "on", var name]:
                stage.Put(name, (int)Number(finger));
                break;
            case ["move", var finger, "by", var x, var y]:
                stage.Move(new Vector2(Number(x), Number(y)), (int)Number(finger));
                break;
            case ["lift", var finger]:
                stage.Lift((int)Number(finger));
                break;
            case ["drag", var name, "to", var target]:
                stage.Drag(name, target);
                break;
            case ["drag", var name, "to", var target, "at", var x, var y]:
                stage.Drag(name, target, new Vector2(Number(x), Number(y)));
                break;
            case ["drag", var name, "by", var x, var y]:
                stage.Drag(name, new Vector2(Number(x), Number(y)));
                break;
            case ["press", var key]:
                stage.Press(Enum.Parse<Key>(key, ignoreCase: true));
                break;
            case ["type", var text]:
                stage.Type(text);
                break;
            case ["run", var seconds]:
                stage.Run(Number(seconds));
                break;
            case ["until", var name]:
                Until(name);
                break;
            case ["picture", var file]:
                stage.Picture(file);
                break;
            case ["film", var name, "into", var folder]:
                _film = new(stage, name, folder);
                break;
            case ["cut"]:
                _film?.Dispose();
                break;
            case ["describe"]:
                output.Write(stage.Describe());
                break;
            default:
                throw new FormatException($"nothing is done like that, but like this:\n{Lines}");
        }
    }

    private void Until(string name)
    {
        if (!_hasBackend)
        {
            stage.RunUntil(() => IsShown(name));
            return;
        }
        // The back end answers in its own time, and where others have the machine the game comes to few frames meanwhile.
        var (begin, first) = (Stopwatch.GetTimestamp(), Clock.RealNow);
        using var pause = new ManualResetEventSlim();
        while (!IsShown(name))
        {
            if (Stopwatch.GetElapsedTime(begin) > Patience && Clock.RealNow - first > Patience.TotalSeconds)
                throw new InvalidOperationException($"{name} doesn't show. Shown is:\n{stage.Describe()}");
            stage.Frame();
            pause.Wait(TimeSpan.FromMilliseconds(2));
        }
    }

    private bool IsShown(string name) => stage.Has(name) || stage.HasText(name);

    private static float Number(string word) => float.Parse(word, CultureInfo.InvariantCulture);

    private static List<string> Split(string line)
    {
        var words = new List<string>();
        // Every second piece stood in quotes.
        var pieces = line.Split('"');
        for (var i = 0; i < pieces.Length; i++)
        {
            if (i % 2 == 1)
            {
                words.Add(pieces[i]);
                continue;
            }
            var comment = pieces[i].IndexOf('#');
            words.AddRange(
                (comment < 0 ? pieces[i] : pieces[i][..comment]).Split(' ', StringSplitOptions.RemoveEmptyEntries)
            );
            if (comment >= 0)
                break;
        }
        return words;
    }
}
