/*
 * Acts in the guest's name directly in the back end, past his own client, which has to learn of it
 * afterwards. Use draws one deed by his chance and runs it within a call. A deed that finds
 * nothing to act on returns without a note; otherwise it notes what it does before it changes
 * anything. Entries in the ledger carry Source, by which PaidOnce leaves these purchases out.
 */
using Lexaloo.Backend;
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

/// <summary>A restless guest has a second device. Of what he does there the back end tells the first.</summary>
internal static class OtherDevice
{
    /// <summary>Begins what the book says of these deeds.</summary>
    public const string Source = "elsewhere";

    /// <summary>
    /// Move stands here twice, so it is drawn two times in five and each other deed once. A change
    /// to this list changes where known outings lead.
    /// </summary>
    private static readonly Action<RestlessGuest, Call>[] Deeds = [Move, Move, Buy, UseUp, Write];

    public static void Use(RestlessGuest guest)
    {
        if (guest.Root?.LoginManager.HqxId is not { } player)
            return;
        guest
            .Game.Backend.Do(call =>
            {
                // Must come first, since the deeds take from the call whose games and coins they
                // use.
                call.Player = player;
                Deeds[guest.Chance.Next(Deeds.Length)](guest, call);
            })
            .Finish();
    }

    private static void Move(RestlessGuest guest, Call call)
    {
        if (GamesOf(call).FirstOrDefault(game => game.PlayerToMove == call.Player) is not { } game)
            return;
        guest.Note($"moves in game {game.Id} on another device");
        game.Viewer = call.Player;
        var simulation = GameSimulation.Create(game);
        simulation.Init();
        // The bot has to see the board as it stands now, so the moves made so far are replayed
        // before it plays.
        simulation.StepToLastMove();
        var move = new Bot().PlayTurn(simulation, call.Player, guest.Chance);
        (move.GameId, move.UserId) = (game.Id, call.Player);
        call.Feature<GameBook>().Play(call, game, move, endsGame: true);
    }

    private static void Buy(RestlessGuest guest, Call call)
    {
        var wallet = call.Feature<Wallet>();
        var coins = wallet.Count(call, call.Player, Wallet.Coins);
        // A package without a price in coins drops out too, as a comparison with null is false. So
        // the price can be read below without a check.
        var packages = call
            .Options.Content.Economy.Packages.Select(static one => one.Package)
            .Where(package =>
                package.CoinCost <= coins
                && package.PackageProducts!.All(line => Wallet.IsHelper(call, line.ProductIdentifier!))
            )
            .ToArray();
        if (packages.Length == 0)
            return;
        var package = packages[guest.Chance.Next(packages.Length)];
        guest.Note($"buys {package.PackageIdentifier} on another device");
        // Payment and goods are entered under the same source.
        var purchase = Wallet.SourceOf(call, Source);
        wallet.Take(call, call.Player, Wallet.Coins, package.CoinCost!.Value, purchase);
        wallet.Give(call, call.Player, package.PackageIdentifier!, purchase);
    }

    private static void UseUp(RestlessGuest guest, Call call)
    {
        var wallet = call.Feature<Wallet>();
        // Sorted, so that the same outing uses up the same helper, whatever order the inventory
        // comes in.
        var helper = wallet
            .Read(call, call.Player)
            .InventoryItems!.Keys.Order(StringComparer.Ordinal)
            .FirstOrDefault(item => Wallet.IsHelper(call, item));
        if (helper is null)
            return;
        guest.Note($"uses up {helper} on another device");
        wallet.Take(call, call.Player, helper, 1, Wallet.SourceOf(call, Source));
    }

    private static void Write(RestlessGuest guest, Call call)
    {
        if (GamesOf(call).FirstOrDefault() is not { } game)
            return;
        guest.Note($"writes to his partner of game {game.Id} on another device");
        // Sorted, so that the conversation's name doesn't depend on the order of the players in
        // the game.
        var members = game.Players.Select(static player => Accounts.PidOf(player).Value).Order();
        call.Feature<Conversations>()
            .Tell(
                call,
                string.Join(':', members),
                new ConversationMessageMeta { Type = new(MessageType.Plaintext) },
                "👋",
                call.Player
            );
    }

    /// <summary>
    /// Games are loaded one by one as the caller asks, so a search for the first fitting one loads
    /// none after it.
    /// </summary>
    private static IEnumerable<StoredGame> GamesOf(Call call) =>
        GameStore.ChosenBy(call, call.Player).Select(id => call.Feature<GameStore>().Find(call, id)!);
}
