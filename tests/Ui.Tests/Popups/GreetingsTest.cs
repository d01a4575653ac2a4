/*
 * Builds, from the rows of the game, the lines that docs/greetings.md should contain and compares
 * them with the lines that are there. One test covers the moments and their popups, the other the
 * features that open with a number of words. Read cuts the page down to a name and a description
 * per table line, the Describe methods put the rows into the same wording, and Compare fails with
 * the differences. A change in the wording therefore has to be made in the page as well.
 */
using System.Xml.Linq;
using Lexaloo.App;
using Lexaloo.Ui;
using Newtonsoft.Json;

namespace Lexaloo.Tests.Ui;

/// <summary>The page that says what greets whom when agrees with the rows, so that what is new finds its place in it.</summary>
public sealed class GreetingsTest
{
    /// <summary>So many days stand for a lifetime.</summary>
    private const int ForEver = 99998;

    /// <summary>The feature says itself when it is enough.</summary>
    private const int AsOftenAsDue = 100;

    [Fact]
    public void The_page_has_all_that_comes_by_itself_in_its_order()
    {
        var rows = TestContent.NewDatabase();
        // Bold lines name moments and lines with a backtick name popups. If the first cell has
        // brackets, only what stands after the last opening one counts, so "**Start** (`X`)" gives
        // "`X`".
        var written = Read("| **", "| `");
        // Moments are put in the order of the page, so that order is free. The order of the popups
        // within a moment has to be that of the rows.
        var moments = rows.GetDataByType<ProtoPopupTriggerConfig>()
            .Values.Where(static moment => moment.PopupPriority is not [])
            .OrderBy(moment => written.FindIndex(line => line.Contains($"`{moment.Id}`", StringComparison.Ordinal)));
        Compare(
            from moment in moments
            from line in moment
                .PopupPriority.Select(popup =>
                    $"`{popup}` | {Describe(rows.GetDataByTypeAndId<ProtoPopupContentConfig>(popup) ?? new())}"
                )
                .Prepend($"`{moment.Id}` | {Describe(moment)}")
            select line,
            written
        );
    }

    [Fact]
    public void The_page_has_all_that_comes_with_the_words()
    {
        var rows = XDocument.Load(Path.Combine(Repository.Root, "assets", "rows", "ui", "Onboarding.xml"));
        // The milestones are JSON inside one XML element; Single throws if there is none or more
        // than one.
        var milestones = JsonConvert.DeserializeObject<List<MilestoneConfig>>(
            rows.Descendants("milestone_config").Single().Value
        )!;
        // Milestones without moves are left out, because their features don't wait for any words.
        Compare(
            from milestone in milestones
            where milestone.Moves > 0
            select $"{Words(milestone.Moves)} | {string.Join(' ', milestone.Features.Select(static one => $"`{one}`"))}",
            Read("| 1", "| 2", "| 3", "| 4", "| 5", "| 6", "| 7", "| 8", "| 9")
        );
    }

    /// <returns>Of each line the name and what the rows know of it.</returns>
    private static List<string> Read(params string[] beginnings) =>
        [
            .. File.ReadLines(Path.Combine(Repository.Root, "docs", "greetings.md"))
                .Where(line =>
                    Array.Exists(beginnings, beginning => line.StartsWith(beginning, StringComparison.Ordinal))
                )
                .Select(static line => line.Split('|'))
                .Select(static cells => $"{cells[1].Split('(')[^1].Trim(' ', ')')} | {cells[2].Trim()}"),
        ];

    private static void Compare(IEnumerable<string> rows, List<string> page)
    {
        // Made into an array because it is gone through more than once.
        string[] known = [.. rows];
        // The order counts too. If both sides hold the same lines in another order, Except finds
        // nothing, and the default text says so.
        Assert.True(
            known.SequenceEqual(page),
            $"""
            docs/greetings.md should say, in the order of the rows:
            {string.Join('\n', known.Except(page).DefaultIfEmpty("the same in another order"))}
            and not:
            {string.Join('\n', page.Except(known))}
            """
        );
    }

    private static string Describe(ProtoPopupTriggerConfig moment) =>
        moment.CooldownMinutes == 0 ? "one each time" : $"one in {Time(moment.CooldownMinutes)}";

    /// <summary>
    /// Two occurrences in one day give "2 times a day". Conditions are put in front one after the
    /// other, so the words stand before the age: "after 9 words, after 2 hours, once".
    /// </summary>
    private static string Describe(ProtoPopupContentConfig popup)
    {
        // Without a limit a popup comes once in a lifetime.
        var (count, days) = (popup.Limit?.Occurrences ?? 1, popup.Limit?.Days ?? ForEver);
        List<string> parts =
        [
            days == 0 || count >= AsOftenAsDue
                ? "when due"
                : (count == 1 ? "once" : $"{count} times")
                    + (
                        days >= ForEver ? ""
                        : days == 1 ? " a day"
                        : $" in {days} days"
                    ),
        ];
        if (popup.MinAccountAgeInMinutes > 0)
            parts.Insert(0, $"after {Time(popup.MinAccountAgeInMinutes)}");
        if (popup.MinMoves > 0)
            parts.Insert(0, $"after {Words(popup.MinMoves)}");
        if (popup.BypassTriggerCooldown)
            parts.Add("at once");
        return string.Join(", ", parts);
    }

    private static string Words(int count) => count == 1 ? "1 word" : $"{count} words";

    /// <summary>
    /// Whole hours are used only above 60 minutes: 60 stays "60 minutes", 90 stays "90 minutes" and
    /// 120 becomes "2 hours".
    /// </summary>
    private static string Time(long minutes) =>
        minutes % 60 == 0 && minutes > 60 ? $"{minutes / 60} hours" : $"{minutes} minutes";
}
