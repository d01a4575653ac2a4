namespace Lexaloo.Clubs;

/// <summary>The looks of the leagues. Each is asked for by its league's name, and its texts are in a package called like it.</summary>
public sealed class GuildsDLCSystem(ThemedAssetService themes, Func<GuildsLeaderboardManager?> boards)
    : FollowingDLCSystemBase<GuildsLeaderboardConfigUpdatedEvent>(themes)
{
    private const string ThemeKeyPrefix = "clubs_league_";

    /// <summary>All leagues come together.</summary>
    private const string CoreLabel = "clubs_leagues_core";

    public override ThemedFeature Feature => ThemedFeature.Clubs;

    protected override string DebugName => "GuildsDLC";

    /// <summary>A new league may have a look that neither ships nor was fetched.</summary>
    protected override bool IsThemeMissing => !IsReady() && IsLookMissing;

    private IReadOnlyList<string> Leagues => boards() is { IsEnabled.Value: true } known ? known.Leagues : [];

    private bool IsLookMissing => GetThemeKeys().Any(static key => !Content.Has<string>($"{key}/theme_config"));

    public static string? GenerateThemeKey(string? league) =>
        string.IsNullOrEmpty(league) ? null : ThemeKeyPrefix + league;

    public override string? GetThemeKey(string? context) => GenerateThemeKey(context);

    protected override bool DoesCheckpointRequireCoreGroups(CheckpointContext context) =>
        context.CheckpointLocation == CheckpointLocation.Guilds;

    protected override IEnumerable<string> GetCoreAssetGroupLabels() => IsLookMissing ? [CoreLabel] : [];

    protected override IEnumerable<string> GetThemeKeys() => Leagues.Select(GenerateThemeKey).OfType<string>();
}
