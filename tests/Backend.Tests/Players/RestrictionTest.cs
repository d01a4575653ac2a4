/*
 * Checks what a row in restrictions does to a player's requests, and that beginning to play leaves
 * the terms accepted. The tests let a phone play, which yields the player's id, then change tables
 * directly through Write and read the effect from later answers. xUnit builds the class anew for
 * each case, so the backend and both phones belong to one case only.
 */
using Brisko.Core.Net;
using Lexaloo.Backend;

namespace Lexaloo.Tests;

public sealed class RestrictionTest : IDisposable
{
    private readonly LocalBackend _backend = LocalBackend.Start(new BackendOptions { Content = TestContent.Backend });
    private readonly Phone _ann;
    private readonly Phone _ben;

    public RestrictionTest() => (_ann, _ben) = (new Phone(_backend), new Phone(_backend));

    [Theory]
    [InlineData(403, "Not Authorized")]
    [InlineData(410, "Not Authorized")]
    [InlineData(423, "Your account has been disabled.")]
    public async Task Who_is_locked_is_told_so_at_each_request(int status, string message)
    {
        var ann = await _ann.Play();
        // Ann has already begun to play, so the refusal must come from a check made at the later
        // request.
        Write($"insert into restrictions (player, status) values ({ann}, {status})");
        var (answered, refusal) = await _ann.Ask(WebMethod.Get, "hqx/games");
        Assert.Equal((status, message), (answered, (string)refusal.message));
    }

    [Fact]
    public async Task Who_may_not_write_still_plays_and_an_opponent_who_was_banned_is_named()
    {
        var (ann, ben) = (await _ann.Play(), await _ben.Play());
        await _ann.Ask(WebMethod.Post, "hqx/games", new { create_type = "Manual", opponent_id = ben });
        // A row with silent_since and no status blocks only the message here: user data and games
        // still answer, and the same 5 comes back as suspicious.
        Write($"insert into restrictions (player, silent_since) values ({ann}, 5)");
        Write($"insert into restrictions (player, status) values ({ben}, 403)");
        var message = new { id = "2000100:2000101", text = "Hi" };
        Assert.Equal(403, (await _ann.Ask(WebMethod.Post, "conversation/message", message)).Status);
        Assert.Equal(5, (int)(await _ann.Ask(WebMethod.Get, "hqx/user_data")).Answer.suspicious);
        var games = (await _ann.Ask(WebMethod.Get, "hqx/games")).Answer;
        Assert.Equal(ben, (int)games.banned_opponents[0]);
        // The game with Ben is hidden, not deleted: it is listed again as soon as his row is gone.
        Assert.Empty(games.user.server_game_ids);

        Write($"delete from restrictions where player = {ben}");
        Assert.Single((await _ann.Ask(WebMethod.Get, "hqx/games")).Answer.user.server_game_ids);
    }

    [Fact]
    public async Task Who_begins_to_play_has_accepted_the_terms()
    {
        await _ann.Play();
        var (_, data) = await _ann.Ask(WebMethod.Get, "hqx/user_data");
        Assert.NotNull(data.accepted_eula[$"{data.current_eula_id}"]);
        Write($"delete from accepted_terms");
        Assert.Empty((await _ann.Ask(WebMethod.Get, "hqx/user_data")).Answer.accepted_eula);
        Assert.NotEmpty((await _ann.Ask(WebMethod.Post, "hqx/users/accept_eula")).Answer.accepted_eula);
    }

    public void Dispose()
    {
        _ann.Dispose();
        _ben.Dispose();
        _backend.Dispose();
    }

    private void Write(FormattableString sql) => _backend.Do(call => call.Data.Run(sql));
}
