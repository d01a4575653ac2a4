using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Game;
using Lexaloo.Home;
using Lexaloo.Simulation;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Home;

public sealed class NewGameTest : IDisposable
{
    private readonly RecordedLog _log = new();
    private readonly TestApp _app = new(table => table.AddAllBelowFeatures().AddHome().Add(static _ => new Entrance()));

    private UserSearchUIManager Search => _app.Get<UserSearchUIManager>();

    public void Dispose()
    {
        _app.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void A_new_player_begins_a_game_with_somebody_who_is_there()
    {
        Open();
        _app.Until(() => _app.Stage.Has("NewGameOpponent_01"));
        _app.Run(1);
        _app.Stage.Tap("NewGameOpponent_01");
        _app.Run(1);
        _app.Stage.Tap("CreateGameDialog/Play");
        var (opponent, type) = Assert.Single(_app.Get<Entrance>().Asked);
        Assert.True(_app.Get<UserManager>().GetUser(opponent)!.IsBot);
        Assert.Equal(GameCreateType.ManualBotMatched, type);
        Assert.False(_app.Get<DialogManager>().HasDialogs);
    }

    [Fact]
    public void Others_are_found_by_their_names()
    {
        Open();
        _app.Run(1);
        _app.Stage.Tap("SearchField");
        _app.Stage.Type("Ada");
        _app.Run(0.6);
        _app.Until(() => !Search.IsFetchUserInProgress);
        _app.Run(0.1);
        Assert.Equal("Ada", _app.Stage.Text("Face/Name"));
        _app.Stage.Type("mantius");
        _app.Run(0.6);
        _app.Until(() => !Search.IsFetchUserInProgress);
        Assert.True(_app.Stage.Has("Nobody"));
    }

    private void Open()
    {
        _ = new SceneObject("DialogRoot", box: false);
        _ = _app.Get<ExternalAssetManager>();
        _ = _app.Get<DiscoverManager>();
        _ = _app.Get<OpenPracticePartnersManager>();
        _app.Play();
        _app.Until(() => _app.Get<UserManager>().HasCurrentUser.Value);
        _app.Get<DialogManager>().SpawnDialogWithData<CreateGameScreenViewModel>();
    }

    private sealed class Entrance : IGameUIManager
    {
        public List<(HqxId Opponent, GameCreateType Type)> Asked { get; } = [];

        public void EnterGame(GameModel game, string source) { }

        public Task<GameModel?> StartCreateGameFlow(
            HqxId opponentId,
            GameCreateType createType,
            GameType gameType = GameType.Classic,
            LocaleCode? language = null
        )
        {
            Asked.Add((opponentId, createType));
            return Task.FromResult<GameModel?>(null);
        }

        public Task<GameModel?> StartRematchFlow(GameModel previousGame, GameCreateType createType) =>
            Task.FromResult<GameModel?>(null);
    }
}
