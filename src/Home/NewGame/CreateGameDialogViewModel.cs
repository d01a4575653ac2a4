using Brisko.Core.QLogger;
using Brisko.ObservableFramework;
using Lexaloo.Common.Localisation;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Home;

/// <summary>The last step before a game: its language.</summary>
public sealed class CreateGameDialogViewModel : DialogViewModelBase
{
    private UserModel _opponent = new();
    private GameCreateType _createType;

    public UserModel Opponent => _opponent;

    public string OpponentName => _opponent.DisplayName;

    /// <summary>Those that both play.</summary>
    public IReadOnlyList<LocaleCode> EnabledLocales { get; private set; } = [];

    public bool CanChooseLanguage => EnabledLocales.Count > 1;

    public Observable<LocaleCode> SelectedLocale { get; } = new(LocaleCode.Invalid);

    public bool EnablePlayButton { get; private set; } = true;

    public async void OnPlayClicked()
    {
        if (!EnablePlayButton)
            return;
        SetEnabled(false);
        var game = await CreateGame();
        if (game is null)
        {
            ModelRoot.DialogManager.SpawnStandardErrorDialog();
            if (this.OrNull() is not null)
                SetEnabled(true);
            return;
        }
        ModelRoot.DialogManager.CloseAllEligibleDialogs(animateOut: true);
        ModelRoot.Find<IGameUIManager>()?.EnterGame(game, "create_game");
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _opponent, out _createType))
            return;
        if (_opponent.IsPracticePartnerBot || _opponent.IsOpenPracticePartnerBot)
            _createType = GameCreateType.ManualBotMatched;
        var self = ModelRoot.UserManager.CurrentUser!;
        LocaleCode[] own = [self.DefaultLocale(), .. self.GetEnabledLocales()];
        LocaleCode[] theirs = [_opponent.DefaultLocale(), .. _opponent.GetEnabledLocales()];
        var both = _opponent.IsBot ? own : [.. own.Intersect(theirs)];
        EnabledLocales = [.. (both.Length > 0 ? both : theirs).Distinct()];
        SelectedLocale.Value = EnabledLocales[0];
        base.InitializeInternal(parent, data);
    }

    private async Task<GameModel?> CreateGame()
    {
        try
        {
            return await ModelRoot.GamesManager.CreateStandardGame(
                _opponent.HqxId,
                _createType,
                Simulation.GameType.Classic,
                SelectedLocale.Value
            );
        }
        catch (Exception e) when (e is CreateGameException or IOException)
        {
            Log<CreateGameDialogViewModel>.Error(e, "No game against {0}", _opponent.HqxId);
            return null;
        }
    }

    private void SetEnabled(bool isEnabled)
    {
        EnablePlayButton = isEnabled;
        NotifyPropertyChanged(nameof(EnablePlayButton));
    }
}
