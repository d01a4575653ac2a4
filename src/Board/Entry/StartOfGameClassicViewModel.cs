using Lexaloo.Common.Scenes;
using Lexaloo.Simulation;

namespace Lexaloo.Board;

/// <summary>Two players meet for a game. Whoever was invited may say no, or decide later.</summary>
public class StartOfGameClassicViewModel : DialogViewModelBase, IStartOfGameViewModel, IBackButtonHandler
{
    /// <summary>For so many there is room.</summary>
    private const int MostMutualOpponents = 6;

    private GameModel? _game;
    private GameboardEntryCoordinator? _coordinator;
    private DialogController? _question;

    [Set, RequireField]
    public StartOfGameDialogTweenController? TweenController { get; set; }

    public GameModel? Game => _game;
    public UserModel? LocalPlayer => _game?.LocalPlayer;
    public UserModel? Opponent => _game?.Opponent;
    public string OpponentName => Opponent?.DisplayName ?? "";
    public string LocalPlayerAverage => GetAverage(LocalPlayer);
    public string OpponentAverage => GetAverage(Opponent);

    /// <summary>How often the two have met, or else how the player knows the other.</summary>
    private string OpponentSubtitle
    {
        get
        {
            if (Opponent is not { } opponent || LocalPlayer is not { } self)
                return "";
            return
                ModelRoot.PlayerStatsManager.GetRivalryStatForOpponent(self.HqxId, opponent.HqxId)
                    is { TotalGamesPlayedWithCurrentPlayer: > 0 and var games } rivalry
                ? LocMain.NamedText("sog_rivalry", new() { ["wins"] = rivalry.Wins, ["games"] = games })
                : ModelRoot.DiscoverManager.GetSubtitleForDiscoverCard(opponent);
        }
    }

    public string Summary => string.Join('\n', Lines.Append(LanguageOfGame).Where(static line => line != ""));

    protected virtual IEnumerable<string> Lines => [OpponentSubtitle, WhoseTurn, TimeForMoves, WhatIsWritten];

    private string WhoseTurn =>
        _game?.IsCreatedByLocalPlayer == true ? LocMain.Text("sog_you_begin")
        : _game?.IsLocalPlayersTurn == true ? LocMain.Text("sog_your_turn")
        : LocMain.NamedText("sog_they_begin", new() { ["name"] = OpponentName });

    /// <summary>Only short games hurry anybody.</summary>
    private string TimeForMoves =>
        _game is { GameType: GameType.FastPlay }
            ? LocMain.NamedText(
                "sog_time_for_moves",
                new()
                {
                    ["time"] = LocTimeUtils.GetLocalizedTimeIntervalText(
                        ModelRoot.ConfigManager.CurrentConfiguration.FastModeTimeBetweenMovesInSeconds,
                        isCapitalized: false
                    ),
                }
            )
            : "";

    /// <summary>Whoever has come for a message learns where it is.</summary>
    private string WhatIsWritten =>
        ModelRoot.HasWritten(Opponent) ? LocMain.NamedText("sog_wrote", new() { ["name"] = OpponentName }) : "";

    private string LanguageOfGame =>
        LanguageOfWords.NameFor(_game) is { Length: > 0 } language
            ? LocMain.NamedText("sog_language", new() { ["language"] = language })
            : "";

    /// <summary>Players whom both have met.</summary>
    public IReadOnlyList<UserModel> MutualOpponents =>
        Opponent is null ? [] : [.. ModelRoot.ConversationManager.MetByBoth(Opponent).Take(MostMutualOpponents)];

    public bool HasMutualOpponents => MutualOpponents.Count > 0;

    public virtual bool IsAcceptRequired =>
        _game is { } game && ModelRoot.GameUIManager.ModeOf(game.GameType).RequiresAccept(game);

    public AcceptRequiredState State =>
        (IsAcceptRequired, HasVariable("game_entry_not_now_button"), HasVariable("gb_entry_update")) switch
        {
            (true, true, _) => AcceptRequiredState.AcceptRequiredWithNotNow,
            (true, false, _) => AcceptRequiredState.AcceptRequiredWithoutNotNow,
            (false, _, true) => AcceptRequiredState.AcceptNotRequiredWithTapToSkip,
            _ => AcceptRequiredState.AcceptNotRequired,
        };

    public void OnOpponentPressed() => ViewOpponent().DoNotAwait(Log<StartOfGameClassicViewModel>.Instance);

    /// <summary>It goes once the board lies behind it, and takes no other answer until then.</summary>
    public virtual void AcceptInvite()
    {
        TakeNoMoreAnswers();
        _coordinator?.AcceptGameInvite();
        GameTaxonomy.TrackAcceptOrDeclineGame(_game!, isAccept: true);
        GameTaxonomy.TrackCreateGameDialogButtonPress(_game!, isPositive: true);
    }

    /// <summary>Somebody who waits for an answer would read a slip of the hand as a no.</summary>
    public void DeclineInvite()
    {
        if (_game is { IsAgainstBot: false } game && !game.IsLocalGame())
            _question = ModelRoot.DialogManager.SpawnStandardDialog(
                "DeclineInviteDialog",
                Decline,
                texts: [("name", OpponentName)]
            );
        else
            Decline();
    }

    public void OnNotNowButtonPress()
    {
        CountNotNow();
        Postpone();
    }

    /// <summary>Shortens a meeting that asks nothing. It still goes only once the board lies behind it.</summary>
    public void OnSkipPressed()
    {
        TweenController!.SkipAnimation();
        _coordinator?.EndMeeting();
    }

    /// <summary>Whoever has begun the game himself has nothing to put off.</summary>
    public bool OnBackButton()
    {
        if (IsAcceptRequired)
            Postpone();
        else
            OnSkipPressed();
        return true;
    }

    public override void WillClose() => _question?.Close();

    public override void TweenInComplete()
    {
        base.TweenInComplete();
        if (!IsAcceptRequired && _game is not null)
            _coordinator?.AcceptGameInvite(this);
    }

    protected virtual void Decline()
    {
        _coordinator?.DeclineGameInvite();
        GameTaxonomy.TrackAcceptOrDeclineGame(_game!, isAccept: false);
        GameTaxonomy.TrackCreateGameDialogButtonPress(_game!, isPositive: false);
        Close();
    }

    /// <summary>The player goes on to another game than the one that he was asked about.</summary>
    /// <param name="way">Ends at its board.</param>
    protected void LeadOn(Task way)
    {
        TakeNoMoreAnswers();
        _coordinator?.LeadOn(way);
    }

    protected virtual void CountNotNow() => GameTaxonomy.TrackNotNowClick(_game!);

    protected virtual void CountOpponentClick() => GameTaxonomy.TrackOpponentAvatarClick(_game!);

    private void Postpone()
    {
        _coordinator?.PostponeGame();
        Close();
    }

    private void TakeNoMoreAnswers() => Object.GetOrAddComponent<Group>().SwallowsTouches = true;

    private async Task ViewOpponent()
    {
        if (
            !IsAcceptRequired
            || !HasVariable("game_entry_view_opponent")
            || ModelRoot.Find<IPlayerScreens>() is not { } screens
        )
            return;
        CountOpponentClick();
        var accepted = false;
        await screens.ShowInvitingPlayer(Opponent!, () =>
        {
            accepted = true;
            AcceptInvite();
        });
        GameTaxonomy.TrackPlayerAcceptGameOnOpponentProfileCard(_game!, accepted);
    }

    /// <returns>"15.0 a move"; nothing before a player's first one.</returns>
    public static string GetAverage(UserModel? user) =>
        user is not null
        && ModelRoot.PlayerStatsManager.GetStatsModel(user.HqxId)?.Stats.AverageMoveScore is > 0 and var average
            ? LocMain.NamedText(
                "sog_average_move",
                new() { ["points"] = average.ToString("0.0", StringFormatUtility.Culture) }
            )
            : "";

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _game!, out _coordinator!))
            return;
        base.InitializeInternal(parent, data);
        Events.Add<UserStatsUpdatedEvent>(() =>
        {
            NotifyPropertyChanged(nameof(LocalPlayerAverage));
            NotifyPropertyChanged(nameof(OpponentAverage));
        });
        // What is known of a friend is as old as the last look at it. Both then count the same games.
        if (Opponent is { IsHumanFriend: true } friend)
            ModelRoot
                .PlayerStatsManager.FetchUserStats([friend.HqxId, LocalPlayer!.HqxId])
                .DoNotAwait(Log<StartOfGameClassicViewModel>.Instance);
        ModelRoot.Find<ISoundSystem>()?.OnAudioEvent("sogStart");
    }

    private static bool HasVariable(string variable) =>
        ModelRoot.ExvoManager.IsOn(ExvoOptimizations.Gameboard, variable);
}
