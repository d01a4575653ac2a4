/*
 * Follows a block between two players through the answers that each of them gets. Ann and Ben are
 * two phones at one back end; a block is made through networkaccount/block and ended on the page
 * pages/blocked, whose actions are posted back to it. A game between the two isn't deleted but
 * rests, hidden from both lists, and comes back with the end of the block. Seat sends moves in
 * Ann's name.
 */
using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

public sealed class BlockTest : IDisposable
{
    private readonly LocalBackend _backend = LocalBackend.Start(new BackendOptions { Content = TestContent.Backend });
    private readonly Phone _ann;
    private readonly Phone _ben;

    public BlockTest() => (_ann, _ben) = (new Phone(_backend), new Phone(_backend));

    [Fact]
    public async Task Blocked_players_are_gone_for_each_other_until_the_block_ends()
    {
        var (ann, ben) = (await _ann.Play(), await _ben.Play());
        var names = new { first_name = "Ben", last_name = "Carter" };
        // The name is set before the block, since the page later shows the name Ben had then.
        await _ben.Ask(WebMethod.Put, "networkaccount/profiles", new { profile = names });
        var (_, game) = await _ann.Ask(WebMethod.Post, "hqx/games", new { create_type = "Manual", opponent_id = ben });
        var talk = new { id = "2000100:2000101", text = "Hi" };
        // The talk works before the block, so the 403 below comes from the block alone.
        Assert.Equal(200, (await _ben.Ask(WebMethod.Post, "conversation/message", talk)).Status);

        var (status, list) = await _ann.Ask(WebMethod.Post, "networkaccount/block", Naming(ben));
        Assert.Equal((200, ben), (status, (int)list.blocked_users[0]));
        Assert.Equal(ann, (int)(await _ben.Ask(WebMethod.Get, "hqx/user_data")).Answer.blocked_by_users[0]);
        // Both directions are checked: the one who blocks loses as much as the one who is blocked.
        foreach (var (phone, other) in new[] { (_ann, ben), (_ben, ann) })
        {
            Assert.Empty(await GamesOf(phone));
            Assert.Equal(403, (await phone.Ask(WebMethod.Post, "conversation/message", talk)).Status);
            var another = new { create_type = "Manual", opponent_id = other };
            Assert.Equal(404, (await phone.Ask(WebMethod.Post, "hqx/games", another)).Status);
            Assert.Equal(404, await Search(phone, other));
            Assert.Empty((await phone.Ask(WebMethod.Post, $"hqx/users/presence?ids={other}")).Answer);
            Assert.Empty((await phone.Ask(WebMethod.Get, $"hqx/games/show_multiple?game_ids={game.id}")).Answer);
            Assert.Equal(404, (await phone.Ask(WebMethod.Post, $"hqx/games/{game.id}/nudge")).Status);
        }
        var seat = new Seat(_ann, new HqxId(ann));
        var pass = new MoveParams { GameId = (long)game.id, UserId = seat.Player };
        // The same pass is sent again at the end and succeeds, so nothing but the block stands in
        // its way.
        Assert.Equal(403, (await seat.Send(pass)).Status);
        const string helper = "hindsight_product";
        _backend.Do(call => call.Feature<Wallet>().Give(call, seat.Player, "lxo2_hindsight_ftue", "gift"));
        var helpers = CountHelpers();
        var use = new { product_identifier = helper, game_id = (long)game.id };
        Assert.Equal(404, (await _ann.Ask(WebMethod.Post, "hqx/inventory_items/use", use)).Status);
        // A refused use mustn't cost the helper. The count has to be above zero, or two empty
        // counts would pass as equal.
        Assert.True(helpers > 0 && helpers == CountHelpers());

        // Only the first name is sent, and the last name stays, hence "Annabel C." on the page.
        await _ben.Ask(WebMethod.Put, "networkaccount/profiles", new { profile = new { first_name = "Annabel" } });
        var (_, page) = await _ann.Ask(WebMethod.Get, "pages/blocked?locale=de");
        Assert.Equal("Ben C., jetzt Annabel C.", (string)page.blocks[1].text);
        (_, page) = await _ann.Ask(WebMethod.Post, "pages/blocked?locale=de", new { page.blocks[1].action });
        Assert.Contains("Ben C., jetzt Annabel C.", (string)page.blocks[0].text);
        // The first post only brings a page that asks once more, and the game is still hidden.
        // Posting the action of that second page ends the block.
        Assert.Empty(await GamesOf(_ann));
        await _ann.Ask(WebMethod.Post, "pages/blocked", new { page.blocks[1].action });
        Assert.Equal([(long)game.id], await GamesOf(_ann));
        Assert.Equal([(long)game.id], await GamesOf(_ben));
        Assert.Equal(200, await Search(_ben, ann));
        Assert.Equal(200, (await seat.Send(pass)).Status);

        int CountHelpers()
        {
            var count = 0;
            _backend.Do(call => count = call.Feature<Wallet>().Count(call, seat.Player, helper));
            return count;
        }
    }

    [Fact]
    public async Task Who_gives_up_a_game_that_rests_finds_it_ended_when_the_block_ends()
    {
        var (ann, ben) = (await _ann.Play(), await _ben.Play());
        var (_, game) = await _ann.Ask(WebMethod.Post, "hqx/games", new { create_type = "Manual", opponent_id = ben });
        var seat = new Seat(_ann, new HqxId(ann));
        // Ann makes the first move, with index 0, so her resignation below has index 1.
        await seat.Send(await seat.Think((long)game.id));
        await _ben.Ask(WebMethod.Post, "networkaccount/block", Naming(ann));
        var resignation = new MoveParams
        {
            GameId = (long)game.id,
            UserId = seat.Player,
            MoveIndex = 1,
            FromX = BoardConstants.MetaMoveResign,
        };
        // Giving up is allowed during a block, whereas a pass is refused with 403.
        Assert.Equal(200, (await seat.Send(resignation)).Status);
        Assert.Empty(await GamesOf(_ben));

        // Ben made the block, so it is he who ends it, again in two steps.
        var (_, page) = await _ben.Ask(WebMethod.Get, "pages/blocked");
        (_, page) = await _ben.Ask(WebMethod.Post, "pages/blocked", new { page.blocks[1].action });
        await _ben.Ask(WebMethod.Post, "pages/blocked", new { page.blocks[1].action });
        // A game in which nobody is to move has ended.
        Assert.Null((await seat.Fetch((long)game.id)).CurrentMoveUserId);
    }

    [Fact]
    public async Task Nobody_blocks_themselves_or_a_stranger()
    {
        var ann = await _ann.Play();
        Assert.Equal(422, (await _ann.Ask(WebMethod.Post, "networkaccount/block", Naming(ann))).Status);
        // No account has this number, and it is refused in the same way as one's own.
        Assert.Equal(422, (await _ann.Ask(WebMethod.Post, "networkaccount/block", Naming(4711))).Status);
    }

    public void Dispose()
    {
        _ann.Dispose();
        _ben.Dispose();
        _backend.Dispose();
    }

    private static object Naming(int player) => new { hqx_users = new[] { new { hqx_id = player } } };

    private static async Task<long[]> GamesOf(Phone phone) =>
        (await phone.Ask(WebMethod.Get, "hqx/games")).Answer.user.server_game_ids.ToObject<long[]>();

    /// <summary>
    /// Looks up the name by number first, which works during a block as well, and then gives the
    /// status of the search by that name: 404 while blocked and 200 afterwards.
    /// </summary>
    private static async Task<int> Search(Phone phone, int player)
    {
        var (_, users) = await phone.Ask(WebMethod.Get, $"hqx/users/matching_hqxids?hqx_ids={player}");
        return (await phone.Ask(WebMethod.Get, $"hqx/users?name={users[0].name}")).Status;
    }
}
