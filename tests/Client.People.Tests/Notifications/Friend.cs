/*
 * Acts as another player who talks to the test's back end over HTTP, with a token of his own. The
 * constructor makes the account and its token; the methods for his deeds build a request body and
 * hand it to Ask, which posts it and keeps an open game running until the answer is there. The
 * caller gives the index of each later move, and the player addressed is whoever was logged in
 * when the object was made, so a login has to come first.
 */
using System.Text;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

/// <summary>Somebody else, who asks the back end for all that he does to the player, as his game would.</summary>
internal sealed class Friend : IDisposable
{
    private readonly TestGame _game;
    private readonly HqxId _player = ModelRoot.Instance!.UserManager.CurrentUserId;
    private readonly HttpClient _client = new();
    /// <summary>
    /// Makes the Uid of each message differ within one friend: "0", "1" and so on.
    /// </summary>
    private int _messages;

    public Friend(TestGame game, string name)
    {
        _game = game;
        Id = game.NewPlayer(name);
        var token = "";
        // The lambda sets the token, so Finish has to come before the header reads it.
        game.Backend.Do(call => token = call.Feature<Accounts>().AddToken(call, Id, TimeSpan.FromDays(1000)).Token)
            .Finish();
        _client.DefaultRequestHeaders.TryAddWithoutValidation("Authorization", $"token {token}");
    }

    public HqxId Id { get; }

    private long PlayerPid => Accounts.PidOf(_player).Value;

    /// <summary>Begins a game, and makes the first move.</summary>
    /// <returns>Its number.</returns>
    public long Invite(string createType = "Manual")
    {
        var game = (long)Ask("hqx/games", new { opponent_id = _player.Value, create_type = createType })["id"]!;
        Move(game, 0);
        return game;
    }

    public void Move(long game, int index) => Play(game, index, fromX: 0);

    /// <summary>
    /// A resignation goes the same way as a move and differs only in from_x.
    /// </summary>
    public void Resign(long game, int index) => Play(game, index, BoardConstants.MetaMoveResign);

    public void Remind(long game) => Ask($"hqx/games/{game}/nudge", new { });

    public void Write(long game, string text) =>
        Ask(
            "conversation/message",
            new
            {
                id = ConversationUtils.GetConversationId(new(PlayerPid), Accounts.PidOf(Id)),
                text,
                meta = new ConversationMessageMeta
                {
                    Type = new(MessageType.Plaintext),
                    Uid = $"{_messages++}",
                    GameId = game,
                },
            }
        );

    public long Found(string club, string door) =>
        (long)
            Ask(
                "hqx/guild",
                new
                {
                    name = club,
                    inviteStatus = door,
                    meta = new { guildProfile = new { guildIcon = "bee" } },
                    extendedAttributes = new { countryCode = "DE" },
                }
            )["data"]!["guildId"]!;

    /// <summary>
    /// Here and in LetInto the number is the player's; in AskToJoin it is this friend's own, as he
    /// is the one who wants to get in.
    /// </summary>
    public void AskInto(long club) => Ask($"hqx/guild/invite?guild_id={club}&player_id={PlayerPid}", new { });

    public void AskToJoin(long club) =>
        Ask($"hqx/guild/join?guild_id={club}&player_id={Accounts.PidOf(Id).Value}", new { });

    public void LetInto(long club) =>
        Ask($"hqx/guild/request_action?guild_id={club}&player_id={PlayerPid}", new { is_accept = "true" });

    public void Dispose() => _client.Dispose();

    private void Play(long game, int index, int fromX) =>
        Ask(
            "hqx/moves",
            new
            {
                game_type = "WordGame",
                move = new
                {
                    game_id = game,
                    user_id = Id.Value,
                    move_index = index,
                    from_x = fromX,
                },
            }
        );

    private JToken Ask(string path, object body)
    {
        var asked = Task.Run(async () =>
        {
            using var content = new StringContent(JsonConvert.SerializeObject(body), Encoding.UTF8, "application/json");
            using var answer = await _client.PostAsync(new Uri(_game.Backend.Address + path), content);
            var text = await answer.Content.ReadAsStringAsync();
            // Fails inside the task, with the path and the answer's text; the failure gets to the
            // test through GetResult below.
            Assert.True(answer.IsSuccessStatusCode, $"{path}: {answer.StatusCode} {text}");
            return JToken.Parse(text);
        });
        // An open game goes on meanwhile.
        if (ModelRoot.Instance is not null)
            _game.Until(() => asked.IsCompleted);
        // Throws what the task threw as it is, not wrapped in an AggregateException. Without an
        // open game this line itself blocks until the answer is there.
        return asked.GetAwaiter().GetResult();
    }
}
