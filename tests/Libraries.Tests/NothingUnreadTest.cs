using System.Collections.Immutable;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Lexaloo.Tests;

/// <summary>A switch that nobody reads, or an event or a counter that nobody sends, is a feature that silently isn't there.</summary>
public partial class NothingUnreadTest
{
    private const string Experiments = "src/App/Experiments/ExvoOptimizations.cs";
    private const string Badges = "src/App/Records/Onboarding/RedBadgeLocation.cs";
    private const string Settings = "src/App/Settings/ConfigModel.cs";

    /// <summary>What is known without being used, each with its reason.</summary>
    private static readonly string[] Known =
    [
        // Their variants change rows (ProtoDataOverride), which are read anew then: NudgeCooldownTimeHours, for instance. They
        // have no variables that anybody could ask for.
        "lxo2_drav_banner",
        "lxo2_drav_interstitial",
        "lxo2_drav_rwd",
        "lxo2_gameboard_debug",
        "lxo3_nudge_timer",
        // It shortens the purchase of helpers in the small store, which sells only coins.
        "lxo3_boost_purchase_flow_changes",
        // HelperFtueEvent brings the hints of all helpers to their buttons.
        "SwapPlusContextualTooltipEvent",
        // They tell of games that can't be played yet.
        "OnQPECellSeenUpdatedEvent",
        "QuickPlayEventGameEnded",
        // Each log-in by e-mail asks for a code, so that none is left out.
        "InternalLoginAuthCodeBypassEvent",
        // Rows say where shields of clubs lie, as with all pictures, and no back end names another place for them.
        "GuildsIconBaseUrl",
        // There are pictures of what players wear, but no bundles of them.
        "UseAssetBundlesForCosmetics",
        // Wins over a guest are counted from the games with him, and his profile fetches its statistics when it is opened.
        "CelebribotFetchHeadToHeadStatsCooldown",
        // Messages are deleted on the page about safety, which has counters of its own.
        "ConversationTaxonomy.TrackDeleteMessages",
        // Who was suspended logs in again, and no dialog tells him of it.
        "PlayerSafetyTaxonomy.TrackPlayerSafetyUnbannedPlayerDialog",
        // Screens show them by kind or one by one, and sum them up themselves.
        "CustomTilesManager.InProgressBasicTileSets",
        "PackageModel.AllBadges",
        "ProfileFramesManager.UnseenProfileFrames",
        "UserManager.FavoriteFriendUsers",
        "WatchToEarnUIManager.ValidSurfacingPoints",
        // Whoever wants to know it has a nearer way.
        "ChallengesManager.CurrentMultipleEventChallenge",
        "GamesManager.NumPvpMovesMadeByLocalPlayerToday",
        "GuildModel.GuildCreator",
        "LegendaryLadderManager.DaysLeftForEvent",
        "LegendaryLadderManager.NextMysteryBoxToGrant",
        "LocalizationManager.LocDataHasBeenLoaded",
        "PopupManager.IsDialogVisible",
        "UATrackerManager.TrackingEnabled",
        // A tap always ends what shows after a move.
        "IRAManager.IsAfterTurnAnimationsUpdateEnabled",
        // Teams can't be played in yet.
        "PartyStatsTeamResponse.Team",
        // What names no place of its own has this one.
        "RedBadgeLocation.DefaultEnabled",
        // Nothing there has a badge.
        "RedBadgeLocation.GamesListProfileYourInfo",
        "RedBadgeLocation.GamesListPersonalGoalsProgress",
        "RedBadgeLocation.GamesListQuickPlayEvents",
        "RedBadgeLocation.StoreInventoryCoins",
        "RedBadgeLocation.StoreInventoryPowerups",
        "RedBadgeLocation.StoreInventoryPremiums",
        "RedBadgeLocation.StoreInventoryBar",
    ];

    /// <summary>All code and templates, by their files.</summary>
    internal static readonly ImmutableDictionary<string, string> Code = Directory
        .EnumerateFiles(Path.Combine(Repository.Root, "src"), "*.cs", SearchOption.AllDirectories)
        .Concat(
            Directory.EnumerateFiles(
                Path.Combine(Repository.Root, "assets/views"),
                "*.xml",
                SearchOption.AllDirectories
            )
        )
        .ToImmutableDictionary(
            static file => Path.GetRelativePath(Repository.Root, file).Replace('\\', '/'),
            File.ReadAllText
        );

    private static readonly ILookup<string, string> FilesWith = Code.SelectMany(static file =>
            Word().Matches(file.Value).Select(static match => match.Value).Distinct().Select(word => (word, file.Key))
        )
        .ToLookup(static pair => pair.word, static pair => pair.Key);

    /// <summary>Names that the code puts together, such as those of one switch for each helper.</summary>
    private static readonly Regex[] Composed =
    [
        .. Code
            .Values.SelectMany(static text => ComposedName().Matches(text))
            .Select(static match => Hole().Replace(match.Groups[1].Value, @"\w+"))
            .Distinct()
            .Where(static name => name.Replace(@"\w+", "").Length > 4)
            .Select(static name => new Regex($"^{name}$")),
    ];

    [Fact]
    public void Every_switch_is_read_and_every_event_and_counter_sent()
    {
        var unread = FindExperiments()
            .Concat(FindVariables())
            .Concat(FindSettings())
            .Concat(FindEvents())
            .Concat(FindCounters())
            .Concat(FindBadges())
            .Concat(FindValues())
            .ToList();
        var (news, old) = (unread.Except(Known).ToList(), Known.Except(unread).ToList());
        Assert.True(news.Count == 0, "Nobody reads or sends:\n" + string.Join('\n', news));
        Assert.True(old.Count == 0, "No longer unread, so it goes from the list:\n" + string.Join('\n', old));
    }

    private static IEnumerable<string> FindExperiments() =>
        Experiment()
            .Matches(Code[Experiments])
            .Where(static match => !IsNamed(match.Groups[1].Value, Experiments))
            .Select(static match => match.Groups[2].Value);

    private static IEnumerable<string> FindVariables()
    {
        var rows = Directory
            .EnumerateFiles(Path.Combine(Repository.Root, "assets"), "*.xml", SearchOption.AllDirectories)
            .Where(static file => file.Replace('\\', '/').Contains("/rows/"))
            .SelectMany(static file => XDocument.Load(file).Descendants())
            .ToList();
        // Some rows name the variable that goes over them.
        var values = rows.Attributes().Select(static attribute => attribute.Value).ToHashSet();
        return from row in rows
            where row.Name == "Experiment"
            from variable in row.Attributes()
            let name = variable.Name.LocalName
            where name != "id" && !IsNamed(name) && !values.Contains(name)
            where !Composed.Any(composed => composed.IsMatch(name))
            select $"{row.Attribute("id")!.Value}.{name}";
    }

    private static IEnumerable<string> FindSettings() =>
        Setting()
            .Matches(Code[Settings])
            .Select(static match => match.Groups[1].Value)
            .Where(static name =>
                !FilesWith[name]
                    .Any(static file =>
                        file != Settings && !file.StartsWith("src/Wire") && !file.StartsWith("src/Backend")
                    )
            );

    private static IEnumerable<string> FindEvents() =>
        from file in Code.Keys
        where file.StartsWith("src/App/Events/")
        let name = Path.GetFileNameWithoutExtension(file)
        where !IsNamed(name, file)
        select name;

    private static IEnumerable<string> FindCounters() => FindMembers(Taxonomy(), Method());

    /// <summary>What managers know, and what rows can say.</summary>
    private static IEnumerable<string> FindValues() => FindMembers(ManagerOrRecord(), Property());

    private static IEnumerable<string> FindMembers(Regex files, Regex member) =>
        from file in Code
        where files.IsMatch(file.Key) && !file.Value.Contains("[StoredOnly]\npublic ")
        from match in member.Matches(file.Value)
        let name = match.Groups[1].Value
        where !IsNamed(name, file.Key) && Word().Matches(file.Value).Count(word => word.Value == name) == 1
        select $"{Path.GetFileName(file.Key).Split('.')[0]}.{name}";

    /// <summary>Rows switch badges off by their place.</summary>
    private static IEnumerable<string> FindBadges() =>
        from match in Member().Matches(Code[Badges])
        let name = match.Groups[1].Value
        where !IsNamed(name, Badges)
        select $"RedBadgeLocation.{name}";

    private static bool IsNamed(string name, string? outside = null) => FilesWith[name].Any(file => file != outside);

    [GeneratedRegex(@"\w+")]
    private static partial Regex Word();

    [GeneratedRegex("""\$"((?:\w|\{\w+\})+)["]""")]
    private static partial Regex ComposedName();

    [GeneratedRegex(@"\{\w+\}")]
    private static partial Regex Hole();

    [GeneratedRegex("""ExvoOptimization (\w+) = \w+\(\s*"(\w+)["]""")]
    private static partial Regex Experiment();

    [GeneratedRegex(@"public [^=(]*? (\w+) \{ get; \}")]
    private static partial Regex Setting();

    [GeneratedRegex(@"(\w+) = \d+,")]
    private static partial Regex Member();

    [GeneratedRegex(@"(?:public|internal) (?:static )?[\w<>?\[\]]+ (\w+)\(")]
    private static partial Regex Method();

    [GeneratedRegex(
        @"(?<!\[StoredOnly\]\n)^    public (?!override|static|event)[^=({;\n]*?(\w+)(?=\s*(?:=>|\{))",
        RegexOptions.Multiline
    )]
    private static partial Regex Property();

    [GeneratedRegex(@"Taxonomy\.cs$")]
    private static partial Regex Taxonomy();

    [GeneratedRegex(@"^src/(?!Lightbox|Kit).*(?:Manager(?:\.\w+)?\.cs|/Records/.*)$")]
    private static partial Regex ManagerOrRecord();
}
