namespace Lexaloo.Solo;

/// <summary>Shows who plays, and what three stars take. It goes by itself, and the board is there.</summary>
public sealed class StartOfGameSoloChallengeViewModel
    : SoloGameDialogViewModel,
        IStartOfGameViewModel,
        IBackButtonHandler
{
    private GameboardEntryCoordinator? _coordinator;

    GameModel? IStartOfGameViewModel.Game => Game;

    /// <summary>That the player has won from him before.</summary>
    public int CurrentStars => Goal is { } goal ? SoloChallenge.StarsOf(goal) : 0;

    public float StarShare => (float)CurrentStars / SoloChallenge.StarsPerGoal;

    protected override string BotLineKey => SoloChallengeThemeHelper.GetBotVsMessageKeyForGoalIndex(AbsoluteGoalIndex);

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
        SoloChallengeTaxonomy.TrackChallengeView(game, ModelRoot.PlayerStatsManager.GetLoggedInUserAverageMoveScore());
    }
}
