/*
 * Drives one card of the trophy screen: it takes its source as the first argument and reads title,
 * button and rows from it on each access, so a notification is enough to refresh them. A press on
 * the button closes the page before it leads on, while a press on the disabled button shows a
 * tooltip instead.
 */
using Lexaloo.Common.Observables;

namespace Lexaloo.Clubs;

/// <summary>A way to win trophies.</summary>
public sealed class GuildsTrophySourcesCardHeaderViewModel : ViewModelBase
{
    private const int LimitedViewCellCount = 2;

    private GuildsTrophySource? _source;
    private bool _isExpanded;

    public LocKey? Title => _source is null ? null : LocMain.Key(_source.TitleKey);

    public LocKey? Cta => _source is null ? null : LocMain.Key(_source.CtaKey);

    public bool IsCtaDisabled => _source?.IsCtaDisabled() == true;

    public string DoneKey => _source?.DoneKey ?? "";

    /// <summary>Says why there is nothing to do.</summary>
    public TooltipData CtaTooltipData { get; private set; } = TooltipData.Hide;

    /// <summary>
    /// With five rows and SupportsViewMore, two are shown until the player expands the card;
    /// without SupportsViewMore, all five are.
    /// </summary>
    public IReadOnlyList<GuildsTrophySource.Row> Rows =>
        _source is null ? []
        : HasViewMore && !_isExpanded ? [.. _source.Rows.Take(LimitedViewCellCount)]
        : _source.Rows;

    public bool HasViewMore => _source?.SupportsViewMore == true && _source.Rows.Count > LimitedViewCellCount;

    public LocKey ViewMoreKey => LocMain.Key(_isExpanded ? "section_show_less" : "section_show_more");

    /// <summary>
    /// Means something only while HasViewMore is true: five rows give 3, but a single row gives -1.
    /// </summary>
    public int AdditionalCount => (_source?.Rows.Count ?? 0) - LimitedViewCellCount;

    public void ToggleViewMore()
    {
        _isExpanded = !_isExpanded;
        if (_isExpanded)
            GuildsLeaderboardTaxonomy.TrackTrophyScreenViewMoreClicked(_source!.Type);
        NotifyPropertyChanged(nameof(Rows));
        NotifyPropertyChanged(nameof(ViewMoreKey));
    }

    public void OnCtaPressed()
    {
        if (_source is null)
            return;
        GuildsLeaderboardTaxonomy.TrackTrophyScreenGoClicked(_source.Type);
        Go(_source.OnGo).DoNotAwait(Log<GuildsTrophySourcesCardHeaderViewModel>.Instance);
    }

    public void OnCtaDisabledPressed()
    {
        CtaTooltipData = TooltipData.Show();
        NotifyPropertyChanged(nameof(CtaTooltipData));
        if (_source?.Type == TrophySourcesType.TrophySourceWatchToEarn)
            GuildsLeaderboardTaxonomy.TrackWatchToEarnTooltipShown();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _source = (GuildsTrophySource)data[0]!;
        base.InitializeInternal(parent, data);
        // IsCtaDisabled asks a function of the source, which can't announce a change, so these two
        // tell the view when to ask again.
        Events.Add<GuildsDailyPuzzleGameUpdatedEvent>(NotifyDone);
        Events.Add(NotifyDone, ModelRoot.OneWordManager.State);
        NotifyEverything();
    }

    private void NotifyDone() => NotifyPropertyChanged(nameof(IsCtaDisabled));

    /// <summary>The way back from this page would close whatever opens before it is over.</summary>
    private async Task Go(Action onGo)
    {
        if ((RootDialogViewModel as DialogViewModelBase)?.Dialog is { } page)
        {
            // Set up before the pop, so that the wait is in place when the state changes.
            var closed = page.DialogState.WhenValueIsAsync(static state => state == DialogLifecycle.Closed);
            page.Pop();
            await closed;
            await ModelRoot.NavigationManager.WhenNotNavigating;
        }
        onGo();
    }
}
