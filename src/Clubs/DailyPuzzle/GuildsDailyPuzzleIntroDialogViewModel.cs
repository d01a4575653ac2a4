namespace Lexaloo.Clubs;

/// <summary>Tells once that there is a puzzle a day. Members see where; who has no club gets into one.</summary>
public sealed class GuildsDailyPuzzleIntroDialogViewModel : DialogViewModelBase
{
    private bool _hasCurrentGuild;
    private bool _isIntroFtue;
    private GuildModel? _offered;

    public bool IsInGuild => _hasCurrentGuild;

    /// <summary>Members have nothing to decline.</summary>
    public bool DisableClose => _hasCurrentGuild;

    public LocKey BodyKey => LocMain.Key(IsInGuild ? "puzzle_waits_member" : "puzzle_join");

    public string CtaText =>
        IsInGuild ? LocMain.Text("puzzle_intro_where") : GuildTexts.JoinTextOf(_offered, "guilds_cta_Join");

    public void OnPress()
    {
        GuildsDailyPuzzleTaxonomy.TrackIntroDialogClick();
        Close();
        var screens = ModelRoot.GuildsDailyPuzzleUIManager;
        if (_hasCurrentGuild)
            screens.PointOutCell();
        else
            screens.JoinAndGoOn(_isIntroFtue ? screens.PointOutCell : screens.Open, _offered);
    }

    public void OnClosePress()
    {
        GuildsDailyPuzzleTaxonomy.TrackIntroDialogClose();
        Close();
    }

    /// <param name="data">Whether the player is in a club, and whether nobody has asked for the dialog.</param>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _hasCurrentGuild, out _isIntroFtue))
            return;
        base.InitializeInternal(parent, data);
        _offered = ModelRoot.GuildsUIManager.FirstOpenRecommendation;
        ModelRoot.GuildsDailyPuzzleUIManager.Seen.HasSeenOneClickJoinDialog.Value = true;
        GuildsDailyPuzzleTaxonomy.TrackIntroDialogView();
        NotifyEverything();
    }
}
