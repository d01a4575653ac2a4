using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Client.Gallery;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Home;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

/// <summary>The game as it was at first.</summary>
public sealed class FirstEditionTest : IDisposable
{
    private readonly TestGame _game = new(new Outside(Door.FirstEdition));

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_guest_plays_a_person_on_the_small_board_to_the_end_and_the_first_word_wins_a_box()
    {
        LogIn();
        var other = Root.UserManager.CurrentUser!;
        _game.ChangeDevice();
        LogIn();

        // The drawer opens by itself, once a day, when he comes back to his games.
        _game.Tap("FriendsHomeTab");
        _game.Tap("GamesHomeTab");
        _game.Until(() => _game.Stage.HasText("Play 1 word"));
        _game.Tap("RewardDrawer/Sheet/Handle");

        _ = Root.UserManager.FetchUserByName(other.Name!);
        _game.Until(() => Root.UserManager.GetUser(other.HqxId) is not null);
        Root.DialogManager.SpawnDialogWithData<CreateGameDialogViewModel>(
            Root.UserManager.GetUser(other.HqxId),
            GameCreateType.Discover
        );
        _game.Tap("Boards/Fast");
        _game.TapText("Play");
        _game.Until(() => Root.GameboardManager.GameSimulation is not null);
        var game = (GameModel)Root.GameboardManager.GameSimulation!.Game;
        Assert.Equal(GameType.FastPlay, game.GameType);
        while (_game.PlayWord(game) is not null)
            Answer(game.Id!.Value, other.HqxId);
        Assert.True(game.IsGameOver);
    }

    private void LogIn()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => Root.UserManager.CurrentUser is not null);
    }

    /// <summary>The other guest has his best word at once, unless the game has ended.</summary>
    private void Answer(long id, HqxId player)
    {
        var game = Find();
        if (game.IsOver || game.PlayerToMove != player)
            return;
        game.Viewer = player;
        var simulation = GameSimulation.Create(game);
        simulation.Init();
        simulation.StepToLastMove();
        var move = new Bot().PlayTurn(simulation, player, new Random(1));
        (move.GameId, move.UserId) = (id, player);
        _game
            .Backend.Do(call =>
            {
                if (call.Feature<GameStore>().Find(call, id)!.Moves.Count == move.MoveIndex)
                    call.Feature<GameBook>().Play(call, game, move, endsGame: true);
            })
            .Finish();

        StoredGame Find()
        {
            StoredGame? found = null;
            _game.Backend.Do(call => found = call.Feature<GameStore>().Find(call, id)).Finish();
            return found!;
        }
    }
}
