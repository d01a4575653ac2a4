namespace Lexaloo.People;

/// <summary>The way to the reports, on the player's own profile. Without one it isn't there.</summary>
public sealed class YourMonthInWordsProfileScreenViewModel : ViewModelBase
{
    public bool HasMonth => Reports?.IsStatsAvailable(StatsGranularity.month) == true;

    public bool HasYear => Reports?.IsStatsAvailable(StatsGranularity.year) == true;

    public bool IsShown => HasMonth || HasYear;

    /// <summary>On a button of its own, so with a capital in all languages.</summary>
    public string Month =>
        HasMonth && Reports!.NameOf(StatsGranularity.month) is var name
            ? name[..1].ToUpper(StringFormatUtility.Culture) + name[1..]
            : "";

    public string Year => HasYear ? Reports!.NameOf(StatsGranularity.year) : "";

    // The profile also stands without the feature.
    private static YourMonthInWordsManager? Reports => ModelRoot.Find<YourMonthInWordsManager>();

    public void OnMonthPressed() => Show(StatsGranularity.month);

    public void OnYearPressed() => Show(StatsGranularity.year);

    protected override void HandleModelRootReady()
    {
        Events.Add<YourMonthInWordsNewStatsAvailableCurrentUserEvent>(NotifyEverything);
        Initialize();
        NotifyEverything();
    }

    private static void Show(StatsGranularity granularity)
    {
        YourMonthInWordsTaxonomy.TrackProfileButtonClicked(granularity, Reports!.NameOf(granularity));
        ModelRoot
            .YourMonthInWordsUIManager.ShowReportScreen(granularity, "profile_card")
            .DoNotAwait(Log<YourMonthInWordsProfileScreenViewModel>.Instance);
    }
}
