namespace Lexaloo.Clubs;

/// <summary>How the daily puzzle goes.</summary>
public sealed class GuildsDailyPuzzleIntroDialogViewModel : DialogViewModelBase
{
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        ModelRoot.GuildsDailyPuzzleUIManager.Seen.HasSeenIntroMainFTUE.Value = true;
        GuildsDailyPuzzleTaxonomy.TrackFTUEView();
    }
}
