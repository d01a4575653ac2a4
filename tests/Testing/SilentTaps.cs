using System.Text.RegularExpressions;
using Brisko.Core.Net;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>
/// Finds taps that seem to do nothing: what they ask for has been on its way for more than half a second, and nothing on the
/// screen has changed since, but for what always moves.
/// </summary>
internal sealed partial class SilentTaps
{
    /// <summary>What was closing as the finger came down has gone by then, and no page that says to wait has come yet.</summary>
    private const double Lull = 0.4;

    /// <summary>Half a second, and a sign has to come in.</summary>
    private const double LongestSilence = 0.8;

    /// <summary>So much later, what moves by itself has moved on.</summary>
    private const double SecondLook = 1.2;

    private readonly TestStage _stage;

    /// <summary>Follows what a tap sets off, however many waits lie between.</summary>
    private readonly AsyncLocal<Tap?> _cause = new();

    private (string Path, bool IsCostly, double Time)? _lastInput;
    private Tap? _last;

    /// <summary>What a finger has found as it came down. None when a key was pressed.</summary>
    private HashSet<string>? _before;

    public SilentTaps(TestStage stage)
    {
        _stage = stage;
        stage.Pressing += () => _before = Look();
        stage.Passing += _ => NoteTap();
        stage.Passed += Check;
    }

    /// <summary>Whether each is an error. The environment's "SILENT" says so for all tests of the whole game.</summary>
    public static bool AreErrors { get; } = Environment.GetEnvironmentVariable("SILENT") is not null;

    /// <returns>
    /// Ends with the answer. None when no tap asks, and for what the player doesn't wait for: statistics, and what is only
    /// looked up, which a screen may do each time it is seen.
    /// </returns>
    public IDisposable? Begin(WebMethod method, string url) =>
        _cause.Value is { } tap
        && method != WebMethod.Get
        && url.Contains("/hqx/", StringComparison.Ordinal)
        && !url.EndsWith("/metricfire", StringComparison.Ordinal)
            ? new Wait(tap, url)
            : null;

    private void NoteTap()
    {
        if (_stage.LastInput is not { } input || input == _lastInput)
            return;
        _lastInput = input;
        _cause.Value = _last = _before is null ? null : new Tap(input.Path, input.Time, _before);
        _before = null;
    }

    private void Check()
    {
        _cause.Value = null;
        if (_last is not { } tap)
            return;
        var silence = _stage.Stage.Time.RealNow - tap.Time;
        if (silence >= Lull && !tap.IsLulled)
        {
            tap.Before.IntersectWith(Look());
            tap.IsLulled = true;
        }
        if (silence < LongestSilence)
            return;
        if (tap.FindWait() is not { } url)
        {
            _last = null;
            return;
        }
        if (tap.Signs is null)
        {
            tap.Then = Look();
            tap.Signs = [.. tap.Then.Except(tap.Before).Select(PlaceOf)];
        }
        else if (silence < SecondLook)
            return;
        else
        {
            var now = Look();
            now.SymmetricExceptWith(tap.Then);
            tap.Signs.ExceptWith(now.Select(PlaceOf));
            _last = null;
        }
        if (tap.Signs.Count > 0)
            return;
        _last = null;
        HostLog.Error($"{tap.Path} is silent: after half a second nothing shows that {url} is on its way.");
    }

    private HashSet<string> Look() =>
        [
            .. StageDescription
                .Of(_stage.Stage, hasTouches: false)
                .Split('\n')
                .Select(static line => Measures().Replace(line, "  ")),
        ];

    private static string PlaceOf(string line) => line.Split("  ")[0];

    [GeneratedRegex(@"  -?\d+,-?\d+ \d+x\d+  ")]
    private static partial Regex Measures();

    private sealed record Tap(string Path, double Time, HashSet<string> Before)
    {
        private readonly List<Wait> _waits = [];

        /// <summary>Whether only that counts as seen before which was there all the time.</summary>
        public bool IsLulled { get; set; }

        public HashSet<string> Then { get; set; } = [];

        /// <summary>The places that have changed. None before the first look.</summary>
        public HashSet<string>? Signs { get; set; }

        /// <returns>What has no answer yet.</returns>
        public string? FindWait()
        {
            lock (_waits)
                return _waits.FirstOrDefault()?.Url;
        }

        public void Add(Wait wait)
        {
            lock (_waits)
                _waits.Add(wait);
        }

        public void Remove(Wait wait)
        {
            lock (_waits)
                _waits.Remove(wait);
        }
    }

    private sealed class Wait : IDisposable
    {
        private readonly Tap _tap;

        public Wait(Tap tap, string url)
        {
            (_tap, Url) = (tap, url);
            tap.Add(this);
        }

        public string Url { get; }

        public void Dispose() => _tap.Remove(this);
    }
}
