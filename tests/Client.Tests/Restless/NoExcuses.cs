/*
 * Finds texts in sight that excuse a failure while the guest's line is good. The excuses are
 * gathered once: English texts that match a pattern, each replaced by the text with the same key
 * in the guest's language. Each look then searches the stage for one of them.
 */
using System.Text.RegularExpressions;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>While the line is there, nobody is told that something went wrong, or that he is offline.</summary>
internal sealed partial class NoExcuses(RestlessGuest guest, string language) : IPromise
{
    private readonly HashSet<string> _excuses =
    [
        .. from text in TextsIn("en")
        join translation in TextsIn(language) on text.Key equals translation.Key
        where Excuse().IsMatch(text.Text)
        select translation.Text,
    ];

    private string? _former;

    public int Patience => 0;

    public string? FindBreach()
    {
        // An excuse first seen during a cut is remembered and tolerated afterwards. Once none is
        // in sight the memory is empty again, so the same text counts as a breach when it returns.
        var excuse = StageSearch.Find(guest.Game.Stage.Stage, IsShown)?.Get<TextGraphic>()!.Text;
        // What came of a cut stays until it is closed.
        if (excuse is null || !guest.HasGoodLine)
            _former = excuse;
        return excuse == _former ? null : $"\"{excuse}\"";
    }

    private bool IsShown(SceneObject item) =>
        item.Get<TextGraphic>()?.Text is { } text
        && _excuses.Contains(text)
        && StageSight.IsInSight(guest.Game.Stage.Stage, item);

    /// <summary>
    /// Only the first ": " divides, so "a: b: c" has the key "a" and the text "b: c".
    /// </summary>
    private static IEnumerable<(string Key, string Text)> TextsIn(string language) =>
        from file in Directory.EnumerateFiles(
            Path.Combine(Repository.Root, "assets", "texts", language),
            "*.txt",
            SearchOption.AllDirectories
        )
        from line in File.ReadLines(file)
        let parts = line.Split(": ", 2)
        where parts.Length == 2
        select (parts[0], parts[1]);

    [GeneratedRegex(
        "went wrong|didn’t work|offline|connection|couldn’t be|can’t be (shown|read)|try again (later|in a moment)"
    )]
    private static partial Regex Excuse();
}
