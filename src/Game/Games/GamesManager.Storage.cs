/*
 * Keeps Model.AllGames and the stored copies in step, with one key for each game's id under the
 * manager's name. ReadGames fills the table from storage, AddGame and RemoveGame change both, and
 * SaveGame writes a game only while the table holds that very object.
 */
using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Common.Tasks;
using Lexaloo.Simulation;

namespace Lexaloo.Game;

// Each game is stored by itself: a move needn't write all of them, and a damaged one costs no other.
public sealed partial class GamesManager
{
    private static LocalStorageService Storage => LocalStorageService.Instance;

    private string KeyOf(long gameId) => $"{Name}/{gameId}";

    private void ReadGames()
    {
        foreach (var key in Storage.FindParts(Name))
        {
            var game = new GameModel();
            try
            {
                // A game with id 7 found under the key of 8 is passed over, not put aside.
                if (!Storage.Hydrate(key, game) || key != KeyOf(game.Id ?? 0))
                    continue;
                // Comes before the adding, so a game that fails here never gets into the table.
                game.Restore(id => _users.GetOrAddUser(id), _flavor);
                Model.AllGames.Add(game.Id!.Value, game);
            }
            catch (Exception e)
            {
                Log<GamesManager>.Error(e, "{0} can't be used, and is fetched again", key);
                Storage.PutAside(key);
            }
        }
    }

    private void AddGame(long id, GameModel game)
    {
        Model.AllGames[id] = game;
        // SaveGame hands over only the key, so the object must be tied to it here.
        Storage.Hydrate(KeyOf(id), game);
    }

    private void RemoveGame(long id)
    {
        if (Model.AllGames.Remove(id))
            Storage.Remove(KeyOf(id));
    }

    public void SaveGame(GameModel game)
    {
        if (IsStored(game))
            Storage.Save(KeyOf(game.Id!.Value)).DoNotAwait(Log<GamesManager>.Instance);
        else if (game.GameType == GameType.DailyChallenge)
            Save(model => (model.DailyBoard, model.TilesOnDailyBoard) = (game.RandomSeed, game.TilesAsLeft));
    }
}
