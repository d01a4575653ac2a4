namespace Lexaloo.Clubs;

/// <summary>A way to win trophies.</summary>
public sealed class GuildsTrophySourcesCardHeaderViewModel : ViewModelBase
{
    private GuildsTrophySource? _source;

    public LocKey? Title => _source is null ? null : LocMain.Key(_source.TitleKey);

    public LocKey? Cta => _source is null ? null : LocMain.Key(_source.CtaKey);

    public IReadOnlyList<GuildsTrophySource.Row> Rows => _source?.Rows ?? [];

    public void OnCtaPressed()
    {
        if (_source is null)
            return;
        GuildsLeaderboardTaxonomy.TrackTrophyScreenGoClicked(_source.Type);
        (RootDialogViewModel as DialogViewModelBase)?.Close();
        _source.OnGo();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _source = (GuildsTrophySource)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
