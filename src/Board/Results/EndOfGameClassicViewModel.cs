using Lexaloo.Simulation;

namespace Lexaloo.Board;

/// <summary>How the game ended, and what was best in it.</summary>
public class EndOfGameClassicViewModel : DialogViewModelBase
{
    // The sound begins when the screen has come in.
    private const float SoundDelay = 0.26f;

    private GameSimulation? _simulation;
    private HighestScoringWordInfo _best;
    private GamePlayerStats _stats;
    private bool _isReplaced;

    [Set]
    public EndOfGameDialogTweenController? TweenController { get; set; }

    /// <summary>Else it comes without much ado.</summary>
    public static bool IsCelebrated => ModelRoot.ExvoManager.IsOn(ExvoOptimizations.Gameboard, "eog_updates_enabled");

    public GameOverReason GameOverReason => _simulation?.GameOverReason ?? GameOverReason.None;

    public EndOfGameResult GameOverResult =>
        _simulation?.GameOverReason switch
        {
            GameOverReason.YouResigned
            or GameOverReason.Lose
            or GameOverReason.YouDeclined
            or GameOverReason.YouTimedOut => EndOfGameResult.Lose,
            GameOverReason.Tie => EndOfGameResult.Tie,
            null or GameOverReason.None => CompareScores(),
            _ => EndOfGameResult.Win,
        };

    /// <summary>Whether somebody has won. An invitation that nobody took up isn't a victory.</summary>
    public bool WasPlayed => Game is not { WasPlayed: false };

    public bool IsVictory => WasPlayed && GameOverResult == EndOfGameResult.Win;

    public string TitlePackage => TitleKey.StartsWith("gb_", StringComparison.Ordinal) ? "Gameboard" : LocMain.Package;

    public string TitleKey =>
        !WasPlayed
            ? WhyItEnded
            : GameOverResult switch
            {
                EndOfGameResult.Win => SaysWhyItEnded ? "game_over_won_why" : "gb_you_won",
                EndOfGameResult.Lose => SaysWhyItEnded ? "game_over_lost_why" : "game_over_lost",
                _ => "gb_tie",
            };

    /// <summary>Stands in the title, below who has won.</summary>
    public string Why => SaysWhyItEnded ? LocMain.Text(WhyItEnded) : "";

    /// <summary>The banner has one short line for it, and the name stands below it.</summary>
    private string WhyItEnded =>
        GameListUIUtils.GetResultKey(Game!) switch
        {
            "game_over_won_time" or "game_over_they_timed_out" => "game_over_time",
            "game_over_won_resigned" or "game_over_they_resigned" => "game_over_resigned",
            "game_over_lost_time" => "game_over_you_timed_out",
            "game_over_lost_resigned" => "game_over_you_resigned",
            "game_over_they_declined" => "game_over_declined",
            var key => key,
        };

    public string GoOnPackage => IsAtOtherBoard ? LocMain.Package : "Gameboard";

    public string GoOnKey => IsAtOtherBoard ? "dialog_ok" : "gb_back_to_games";

    public GameSimulation? Simulation => _simulation;
    public long? GameId => Game?.Id;
    public UserModel? LocalPlayer => Game?.LocalPlayer;
    public UserModel? Opponent => Game?.Opponent;
    public string OpponentName => Opponent?.DisplayName ?? "";
    public int LocalPlayerScore => _simulation?.LocalPlayerScore ?? 0;
    public int OpponentScore => _simulation?.OpponentScore ?? 0;

    /// <summary>Says why the game is over, and why the points have changed since the last word.</summary>
    public bool HasEndedWithoutWord => _simulation?.HasEndedWithoutWord == true;

    public string OwnLeft => CostOfTilesLeft(_simulation?.LocalPlayerIndex);
    public string OtherLeft => CostOfTilesLeft(_simulation?.OpponentIndex);

    /// <summary>Says whose it is.</summary>
    public string BestWordTitleKey => _best.IsLocalPlayersWord ? "gb_best_word_own" : "gb_best_word_other";

    public string BestWord => _best.Word;
    public int BestWordScore => _best.Score;
    public bool HasHighestScoringWord => _best.Word is { Length: > 0 };

    /// <summary>The dialog's, which closes up where the best word is missing, or the button above the last.</summary>
    public float Height =>
        (HasHighestScoringWord ? 392 : 318) + (HasEndedWithoutWord ? 40 : 0) - (IsRematchEnabled || HasReward ? 0 : 58);

    /// <summary>Moves of the player that used all tiles.</summary>
    public int Bingos =>
        _simulation?.MoveHistories.Count(move =>
            move.PlayerIndex == _simulation.LocalPlayerIndex && move.PieceMoves.Count == GameSimulation.BingoTileCount
        ) ?? 0;

    public bool HasGamePlayerStats => _stats.TotalTilesUsed > 0;

    /// <summary>For how many days the two have kept playing.</summary>
    public bool ShowEndOfGameStreaks =>
        ModelRoot.StreaksUIManager.ShouldShowOnEndOfGameScreen
        && Opponent is { } opponent
        && ModelRoot.StreaksUIManager.IsStreakValid(opponent.HqxId);

    public bool IsRematchEnabled =>
        !HasReward
        && Game is { IsPracticeMode: false, Opponent: not null } game
        && game.OffersRematch(ModelRoot.ExvoManager, ModelRoot.ConversationManager);

    /// <summary>While it is on, the two may go on with that.</summary>
    public bool OffersSuperScore =>
        IsRematchEnabled
        && Game is { GameType: not GameType.VadevIdeve, IsAgainstCelebrityPracticePartner: false }
        && ModelRoot.Find<IVadevIdeveManager>() is { IsChallengeActive: true };

    /// <summary>A player can have only so many of its games at once.</summary>
    public bool CanPlaySuperScore => ModelRoot.Find<IVadevIdeveManager>() is { IsAtMaxGames: false };

    /// <summary>Says why he can't.</summary>
    public TooltipData SuperScoreTooltip { get; private set; } = TooltipData.Hide;

    public static bool IsShareEnabled =>
        ModelRoot.ExvoManager.IsOn(ExvoOptimizations.Gameboard, "eog_share")
        && ModelRoot.Find<SharingManager>() is { CanShareLinks: true };

    /// <summary>The player has just won what a guest has brought.</summary>
    public bool HasReward =>
        Game is { IsAgainstCelebrityPracticePartner: true, IsLocalPlayerWinner: true }
        && ModelRoot.Find<ICelebrityPartners>() is { CanDisplayRewards: true };

    private bool SaysWhyItEnded => !WasPlayed || GameOverReason.NeedsSaying() && Game is not null;

    private bool IsAtOtherBoard =>
        ModelRoot.NavigationManager.IsOnGameboardRoute && ModelRoot.GameboardManager.GameSimulation?.Game != Game;

    protected GameModel? Game => _simulation?.Game as GameModel;

    private string CostOfTilesLeft(int? player) =>
        player is { } index && _simulation!.GetStrandedTilePoints(index) is < 0 and var points ? $"−{-points}" : "0";

    public void OnTapToSkipPressed()
    {
        TweenController?.Skip();
        if (Game is { } game)
            GameTaxonomy.TrackPlayerSkipEndOfGameAnimationTap(game, GameOverReason);
    }

    public virtual void Rematch() => Rematch(forceGameType: null);

    public void RematchSuperScore()
    {
        if (CanPlaySuperScore)
        {
            Rematch(GameType.VadevIdeve);
            return;
        }
        SuperScoreTooltip = TooltipData.Show();
        NotifyPropertyChanged(nameof(CanPlaySuperScore));
        NotifyPropertyChanged(nameof(SuperScoreTooltip));
    }

    /// <summary>Invites somebody else to a game.</summary>
    public void OnShareButtonPress()
    {
        if (Game is { } game)
            GameTaxonomy.TrackShareButtonClick(game);
        ModelRoot
            .SharingManager.ShareLinkToPlayer(
                ShareMethod.More,
                "invite",
                LocMain.Text("profile_share_dialog_message", LocalPlayer?.DisplayName),
                LocMain.Text("profile_share_dialog_subject")
            )
            .DoNotAwait(Log<EndOfGameClassicViewModel>.Instance);
    }

    public void ShowRewardDialog()
    {
        ModelRoot.Find<ICelebrityPartners>()?.ShowRewardDialog();
        NotifyPropertyChanged(nameof(HasReward));
        ShowWaysOn();
    }

    public void OnSeeMoreStatsPressed()
    {
        if (HasGamePlayerStats)
            ModelRoot.DialogManager.SpawnDialogWithData<EndOfGameStatsViewModel>(_stats);
    }

    /// <summary>To his games, or to the board at which the player was when he looked at this.</summary>
    public void GoOn()
    {
        Close();
        if (!IsAtOtherBoard && !ModelRoot.NavigationManager.IsNavigating.Value)
            ModelRoot.NavigationManager.NavigateTo(NavigationRoute.Games);
    }

    public override void TweenInComplete()
    {
        base.TweenInComplete();
        if (Game is { HasPlayerSeenGameOver: false })
            GameEventBus.Instance.Dispatch(new EndOfGameShownEvent(_simulation!));
    }

    public override void WillClose()
    {
        if (Game is { HasPlayerSeenGameOver: false } game)
        {
            game.HasPlayerSeenGameOver = true;
            ModelRoot.GamesManager.SaveAndNotifyGame(game);
        }
        base.WillClose();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments<GameSimulation>(data, out _simulation!))
            return;
        _best = HighestScoringWordInfo.Of(_simulation);
        _stats = GamePlayerStats.Of(_simulation);
        Game?.FinalScores = [LocalPlayerScore, OpponentScore];
        if (Game is { HasPlayerSeenGameOver: false } game)
            GameTaxonomy.TrackEOGView(
                game,
                GameOverReason,
                GameOverReason == GameOverReason.TheyResigned ? OpponentScore : LocalPlayerScore
            );
        base.InitializeInternal(parent, data);
        Events.Add<GamesUpdatedEvent>(FollowGame);
        // Somebody may be gone meanwhile.
        Events.Add<UsersUpdatedEvent>(ShowWaysOn);
        FollowGame();
        if (WasPlayed)
            ModelRoot.Find<ISoundSystem>()?.OnAudioEvent(IsVictory ? "gameWon" : "gameLost", delay: SoundDelay);
    }

    /// <summary>How the two may go on.</summary>
    protected virtual void ShowWaysOn()
    {
        NotifyPropertyChanged(nameof(IsRematchEnabled));
        NotifyPropertyChanged(nameof(OffersSuperScore));
        NotifyPropertyChanged(nameof(Height));
    }

    /// <summary>The result stays until the next game covers it, and also where there is none.</summary>
    private void Rematch(GameType? forceGameType)
    {
        if (Game is not { } game)
            return;
        var rematch = ModelRoot.GameUIManager.StartRematchFlow(game, GameCreateType.Rematch, forceGameType);
        (
            forceGameType == GameType.VadevIdeve && ModelRoot.Find<IVadevIdeveManager>() is { } superScore
                ? superScore.TrackRematch(game, rematch)
                : rematch
        ).DoNotAwait(Log<EndOfGameClassicViewModel>.Instance);
    }

    /// <summary>The other one gave up first, which only the back end knew.</summary>
    private void FollowGame()
    {
        if (
            _isReplaced
            || GameOverReason != GameOverReason.YouResigned
            || Game is not { IsOutOfSync: false, IsGameOver: true, IsLastMoveByLocalPlayer: false } game
        )
            return;
        _isReplaced = true;
        ShowAnew(game).DoNotAwait(Log<EndOfGameClassicViewModel>.Instance);
    }

    private async Task ShowAnew(GameModel game)
    {
        var simulation = await ModelRoot.GameboardManager.PreloadGame(game, showErrorDialogs: false);
        if (simulation is null || !this.IsAlive())
            return;
        Close();
        ModelRoot.GameUIManager.OpenEndOfGame(simulation);
    }

    private EndOfGameResult CompareScores() =>
        LocalPlayerScore.CompareTo(OpponentScore) switch
        {
            > 0 => EndOfGameResult.Win,
            < 0 => EndOfGameResult.Lose,
            _ => EndOfGameResult.Tie,
        };
}
