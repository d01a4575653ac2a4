using Lexaloo.Board;
using Lexaloo.Events;
using Lexaloo.People;
using Lexaloo.Simulation;

namespace Lexaloo.Home;

/// <summary>The last step before a game: its board and its language.</summary>
public sealed class CreateGameDialogViewModel : DialogViewModelBase
{
    private UserModel _opponent = new();
    private GameCreateType _createType;
    private Task _creating = Task.CompletedTask;

    public UserModel Opponent => _opponent;

    public string OpponentName => _opponent.DisplayName;

    /// <summary>Where the other one has begun a game and not moved yet, that is the one that opens.</summary>
    public string TitleKey =>
        ModelRoot.GamesManager.ActiveGames.Any(game =>
            game.Opponent == _opponent && !game.IsLocalGame() && (game.Moves.Count > 0 || game.IsCreatedByLocalPlayer)
        )
            ? "new_game_another"
            : "new_game_with";

    public bool IsPartner => _opponent.IsPartner;

    /// <summary>Whoever looks for somebody to beat, or to learn from, knows before the game.</summary>
    public string OpponentAverage => StartOfGameClassicViewModel.GetAverage(_opponent);

    /// <summary>Those that both play, or else the opponent's.</summary>
    public IReadOnlyList<LocaleCode> EnabledLocales { get; private set; } = [];

    /// <summary>Whoever has a choice, or is about to play in another language than he may think, has to know.</summary>
    public bool ShowsLanguages =>
        EnabledLocales.Count > 1 || ModelRoot.UserManager.CurrentUser!.CouldMistake(EnabledLocales[0]);

    public string LanguagesKey =>
        PlaysLanguage && EnabledLocales.Count > 1 ? "new_game_words" : "new_game_words_theirs";

    public Observable<LocaleCode> SelectedLocale { get; } = new(LocaleCode.Invalid);

    public GameType CreateGameType { get; private set; } = GameType.Classic;

    private bool PlaysLanguage { get; set; }

    /// <summary>Only one edition of the game has the small board, and only in English.</summary>
    public bool IsFastPlaySupported =>
        !_opponent.IsCelebribot
        && ModelRoot.Plenk.Get<AppInfo>().Sku == LexaSKU.Lexa1
        && EnabledLocales.Contains(LocaleCode.EN)
        && !ModelRoot.ExvoManager.IsOn(ExvoOptimizations.CreateGameDialog, "fast_play_remove");

    /// <summary>While the event runs.</summary>
    public bool IsSuperScoreSupported => !_opponent.IsCelebribot && SuperScore?.IsChallengeActive == true;

    public bool HasBoards => IsFastPlaySupported || IsSuperScoreSupported;

    /// <summary>Of some games a player can have only so many at once.</summary>
    public bool EnablePlayButton => CreateGameType != GameType.VadevIdeve || SuperScore?.IsAtMaxGames != true;

    private static VadevIdeveManager? SuperScore => ModelRoot.Find<VadevIdeveManager>();

    public void OnClassicClicked() => ChooseBoard(GameType.Classic);

    public void OnVadevIdeveClicked()
    {
        VadevIdeveTaxonomy.TrackCreateGameDialogVadevIdeveTabClick();
        ChooseBoard(GameType.VadevIdeve);
    }

    public void OnFastPlayClicked()
    {
        ChooseBoard(GameType.FastPlay);
        SelectedLocale.Value = LocaleCode.EN;
    }

    /// <summary>It stays until the opponent's card covers it.</summary>
    public void OnPlayClicked()
    {
        if (_creating.IsCompleted && ModelRoot.Find<IGameUIManager>() is { } games)
            (_creating = Create(games)).DoNotAwait(Log<CreateGameDialogViewModel>.Instance);
    }

    public void OnViewProfileClicked()
    {
        Close();
        if (ModelRoot.DialogManager.DialogStack.GetDialog<OpponentProfileViewModel>() is null)
            ModelRoot.DialogManager.SpawnDialogWithData<OpponentProfileViewModel>(_opponent);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _opponent, out _createType))
            return;
        // Whoever is suggested, the game came of that.
        if (
            _opponent.IsPartner
            && !$"{_createType}".StartsWith(nameof(GameCreateType.Discover), StringComparison.Ordinal)
        )
            _createType = GameCreateType.ManualBotMatched;
        var self = ModelRoot.UserManager.CurrentUser!;
        var both =
            // The week's guest has one kind of game for everybody.
            _opponent.IsCelebribot
                ? self.PlayedLocales.Take(1)
            : _opponent.IsBot ? self.PlayedLocales
            : self.PlayedLocales.Intersect(_opponent.PlayedLocales);
        PlaysLanguage = both.Any();
        EnabledLocales = [.. PlaysLanguage ? both : _opponent.PlayedLocales];
        SelectedLocale.Value = EnabledLocales[0];
        base.InitializeInternal(parent, data);
        if (!IsPartner)
            return;
        Events.Add<UserStatsUpdatedEvent>(() => NotifyPropertyChanged(nameof(OpponentAverage)));
        ModelRoot
            .PlayerStatsManager.FetchUserStats([_opponent.HqxId])
            .DoNotAwait(Log<CreateGameDialogViewModel>.Instance);
    }

    private async Task Create(IGameUIManager games)
    {
        var (opponent, type) = (_opponent.HqxId, CreateGameType);
        var game = await games.StartCreateGameFlow(opponent, _createType, type, SelectedLocale.Value);
        Close();
        if (type == GameType.VadevIdeve)
            VadevIdeveTaxonomy.TrackGameCreate("profile_vadev_ideve", opponent, game is not null, countsRoom: false);
    }

    private void ChooseBoard(GameType type)
    {
        CreateGameType = type;
        NotifyPropertyChanged(nameof(CreateGameType));
        NotifyPropertyChanged(nameof(EnablePlayButton));
    }
}
