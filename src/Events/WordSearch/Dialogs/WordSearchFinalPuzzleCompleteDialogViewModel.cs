namespace Lexaloo.Events;

/// <summary>Says that this was the last word search there is for the player, and asks how he liked them.</summary>
public sealed class WordSearchFinalPuzzleCompleteDialogViewModel : DialogViewModelBase, IBackButtonHandler
{
    public WordSearchRating Rating { get; private set; }

    public void OnThumbsUpPress() => Rate(WordSearchRating.ThumbsUp);

    public void OnThumbsDownPress() => Rate(WordSearchRating.ThumbsDown);

    public void OnDismissPress()
    {
        if (Rating != WordSearchRating.NoResponse)
            WordSearchTaxonomy.TrackFinalPuzzleCompleteDialog(
                Rating == WordSearchRating.ThumbsUp ? "thumbs_up" : "thumbs_down"
            );
        WordSearchTaxonomy.TrackFinalPuzzleCompleteDialog("dismiss");
        // The solved one lies below.
        ModelRoot.DialogManager.CloseAllEligibleDialogs(animateOut: true);
    }

    public bool OnBackButton()
    {
        OnDismissPress();
        return true;
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        NotifyEverything();
        WordSearchTaxonomy.TrackFinalPuzzleCompleteDialog("view");
    }

    /// <summary>The same thumb once more takes it back.</summary>
    private void Rate(WordSearchRating rating)
    {
        Rating = Rating == rating ? WordSearchRating.NoResponse : rating;
        NotifyPropertyChanged(nameof(Rating));
    }
}
