using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

public sealed class PushTest : IAsyncLifetime
{
    private readonly LocalBackend _backend = LocalBackend.Start(new BackendOptions { Content = TestContent.Backend });
    private readonly Phone _annsPhone;
    private readonly Phone _bensPhone;
    private Seat _ann = null!;
    private Seat _ben = null!;

    public PushTest() => (_annsPhone, _bensPhone) = (new Phone(_backend), new Phone(_backend));

    public async ValueTask InitializeAsync()
    {
        _ann = new Seat(_annsPhone, new HqxId(await _annsPhone.Play()));
        _ben = new Seat(_bensPhone, new HqxId(await _bensPhone.Play()));
    }

    public ValueTask DisposeAsync()
    {
        _annsPhone.Dispose();
        _bensPhone.Dispose();
        _backend.Dispose();
        return default;
    }

    [Fact]
    public async Task A_device_that_asked_for_it_hears_in_its_language_what_its_player_wants_to_hear()
    {
        using var bens = new Ear(_backend);
        await bens.LogIn(_bensPhone);
        var (_, game) = await _annsPhone.Insist(
            WebMethod.Post,
            "hqx/games",
            new { opponent_id = _ben.Player.Value, create_type = "Rematch" }
        );
        long id = game.id;
        // Nobody has asked yet.
        await _ann.Send(await _ann.Think(id));

        await _bensPhone.Ask(WebMethod.Get, "hqx/games?device_token=ben&locale=de_DE");
        await _ben.Send(await _ben.Think(id));
        await _ann.Send(await _ann.Think(id));
        Assert.Matches("your_turn.*Du bist dran gegen .* Punkte", await HearPush());
        await _annsPhone.Ask(WebMethod.Post, $"hqx/games/{id}/nudge", new { });
        Assert.Contains("wartet auf deinen Zug", await HearPush());

        await _bensPhone.Ask(WebMethod.Put, "hqx/update", new { chat_push_notifications_enabled = false });
        await Write(id);
        await _ben.Send(await _ben.Think(id));
        await _ann.Send(await _ann.Think(id));
        Assert.Contains("Du bist dran", await HearPush());
        await _bensPhone.Ask(WebMethod.Put, "hqx/update", new { chat_push_notifications_enabled = true });
        await Write(id);
        var told = await HearPush();
        Assert.Contains("hat dir geschrieben", told);
        Assert.DoesNotContain("secret", told);

        // Ben has asked for a game, and begun it.
        (_, game) = await _bensPhone.Insist(
            WebMethod.Post,
            "hqx/games",
            new { opponent_id = _ann.Player.Value, create_type = "Rematch" }
        );
        id = game.id;
        await _ben.Send(await _ben.Think(id));
        await _ann.Send(
            new()
            {
                GameId = id,
                UserId = _ann.Player,
                MoveIndex = 1,
                FromX = BoardConstants.MetaMoveDeclineInvite,
            }
        );
        Assert.Matches("eog_pn.* hat dein Spiel abgelehnt", await HearPush());

        // Among all else that clients are told.
        async Task<string> HearPush()
        {
            string line;
            do line = (await bens.Hear())!;
            while (!line.StartsWith("ipub type:hqx|push ", StringComparison.Ordinal));
            return line;
        }
    }

    [Fact]
    public async Task Who_has_made_the_last_move_is_not_told_that_the_game_is_over()
    {
        using var bens = new Ear(_backend);
        await bens.LogIn(_bensPhone);
        await _bensPhone.Ask(WebMethod.Get, "hqx/games?device_token=ben&locale=en");
        var (_, game) = await _annsPhone.Insist(WebMethod.Post, "hqx/games", new { opponent_id = _ben.Player.Value });
        long id = game.id;
        await _ann.Send(await _ann.Think(id));
        Seat[] passing = [_ben, _ann, _ben];
        for (var move = 1; move <= passing.Length; move++)
            await passing[move - 1]
                .Send(
                    new()
                    {
                        GameId = id,
                        UserId = passing[move - 1].Player,
                        MoveIndex = move,
                    }
                );
        // Ann's device finds first that nobody plays any more.
        var simulation = Seat.Replay(await _ann.Fetch(id), _ann.Player);
        Assert.True(simulation.CheckAndMarkGameAsOver());
        var end = MoveParams.FromMoveData(simulation.CreateGameOverMove());
        (end.GameId, end.UserId, end.MoveIndex) = (id, _ann.Player, passing.Length + 1);
        Assert.Equal(200, (await _ann.Send(end)).Status);
        await Write(id);
        var told = "";
        while (!told.Contains("chat_send", StringComparison.Ordinal))
        {
            told = (await bens.Hear())!;
            Assert.DoesNotContain("eog_pn", told);
        }
    }

    [Fact]
    public async Task Only_who_plays_with_somebody_puts_notices_on_his_screen()
    {
        using var bens = new Ear(_backend);
        await bens.LogIn(_bensPhone);
        await _bensPhone.Ask(WebMethod.Get, "hqx/games?device_token=ben&locale=en");
        var (_, own) = await _annsPhone.Insist(WebMethod.Post, "hqx/games", new { opponent_id = 1001 });
        await Write((long)own.id);
        await Write(1_000_000);
        var (_, game) = await _annsPhone.Insist(WebMethod.Post, "hqx/games", new { opponent_id = _ben.Player.Value });
        await Write((long)game.id);
        string line;
        do line = (await bens.Hear())!;
        while (!line.StartsWith("ipub type:hqx|push ", StringComparison.Ordinal));
        Assert.Contains($"{game.id}", line);
    }

    [Fact]
    public async Task Nobody_is_told_of_a_message_that_was_refused()
    {
        using var bens = new Ear(_backend);
        await bens.LogIn(_bensPhone);
        await _bensPhone.Ask(WebMethod.Get, "hqx/games?device_token=ben&locale=en");
        var (_, game) = await _annsPhone.Insist(WebMethod.Post, "hqx/games", new { opponent_id = _ben.Player.Value });
        _backend.Do(call => call.Data.Run($"insert into restrictions values ({_ann.Player.Value}, null, 1)"));
        await Write((long)game.id);
        await _ann.Send(await _ann.Think((long)game.id));
        string line;
        do line = (await bens.Hear())!;
        while (!line.StartsWith("ipub type:hqx|push ", StringComparison.Ordinal));
        Assert.Contains("your_turn", line);
    }

    [Fact]
    public async Task Who_leaves_a_note_again_without_an_answer_is_told_of_it_once()
    {
        using var line = new Ear(_backend);
        await line.LogIn(_annsPhone);
        foreach (var note in new[] { "a", "a", "b" })
            await _annsPhone.Ask(
                WebMethod.Post,
                "conversation/message",
                new { id = $"personal_inbox_{Accounts.PidOf(_ann.Player)}", text = $$"""{"id":"{{note}}"}""" }
            );
        await _bensPhone.Ask(WebMethod.Post, "conversation/message", new { id = "2000100:2000101", text = "Hi" });
        var told = 0;
        while (await line.Hear() is { } news && !news.Contains("Hi", StringComparison.Ordinal))
            told += news.Contains("hqx|inbox", StringComparison.Ordinal) ? 1 : 0;
        Assert.Equal(2, told);
    }

    /// <summary>Ann writes to Ben.</summary>
    /// <param name="game">Beside which board.</param>
    private async Task Write(long game) =>
        await _annsPhone.Ask(
            WebMethod.Post,
            "conversation/message",
            new
            {
                id = "2000100:2000101",
                text = "secret",
                meta = new { LXGameID = game },
            }
        );
}
