namespace Lexaloo.Clubs;

/// <summary>Tells that today's puzzle waits: once to members, now and then to others.</summary>
public sealed class GuildsDailyPuzzleNonMemberIntroDialogViewModel : DialogViewModelBase
{
    public LocKey BodyKey =>
        LocMain.Key(ModelRoot.GuildsManager.IsInGuild ? "puzzle_waits_member" : "puzzle_waits_guest");

    public void OnPlayPressed()
    {
        GuildsDailyPuzzleTaxonomy.TrackIntroDialogClick();
        Close();
        ModelRoot.GuildsDailyPuzzleUIManager.Open();
    }

    public void OnClosePressed()
    {
        GuildsDailyPuzzleTaxonomy.TrackIntroDialogClose();
        Close();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        ModelRoot.GuildsDailyPuzzleUIManager.Seen.HasSeenOneClickJoinDialog.Value = true;
        GuildsDailyPuzzleTaxonomy.TrackIntroDialogView();
        NotifyEverything();
    }
}
