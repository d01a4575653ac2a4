namespace Lexaloo.Solo;

/// <summary>Shows who plays, and what it takes. It goes by itself.</summary>
public sealed class StartOfGameLegendaryLadderViewModel
    : LegendaryLadderGameDialogViewModel,
        IStartOfGameViewModel,
        IBackButtonHandler
{
    private GameboardEntryCoordinator? _coordinator;

    GameModel? IStartOfGameViewModel.Game => Game;

    /// <summary>The game has begun, and the card only goes sooner.</summary>
    public bool OnBackButton()
    {
        _coordinator?.EndMeeting();
        return true;
    }

    public override void TweenInComplete()
    {
        base.TweenInComplete();
        _coordinator?.AcceptGameInvite(this);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments<GameModel, GameboardEntryCoordinator>(data, out var game, out _coordinator))
            return;
        Take(game);
        base.InitializeInternal(parent, data);
        ModelRoot.Find<ISoundSystem>()?.OnAudioEvent("sogStart");
        LegendaryLadderTaxonomy.TrackPlayerViewsStartOfGameScreen(game);
    }
}
