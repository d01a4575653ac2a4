using System.Text;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Wire;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

/// <summary>Somebody else, who asks the back end for all that he does, as his game would.</summary>
internal sealed class Friend : IDisposable
{
    private readonly TestGame _game;
    private readonly HttpClient _client = new();
    private int _messages;

    public Friend(TestGame game, string name)
    {
        _game = game;
        Id = game.NewPlayer(name);
        var token = "";
        game.Backend.Do(call => token = call.Feature<Accounts>().AddToken(call, Id, TimeSpan.FromDays(1000)).Token)
            .Finish();
        _client.DefaultRequestHeaders.TryAddWithoutValidation("Authorization", $"token {token}");
    }

    public HqxId Id { get; }

    public void Write(long game, string text) =>
        Ask(
            "conversation/message",
            new
            {
                id = ConversationUtils.GetConversationId(ModelRoot.Instance!.LoginManager.Pid, Accounts.PidOf(Id)),
                text,
                meta = new ConversationMessageMeta
                {
                    Type = new(MessageType.Plaintext),
                    Uid = $"{_messages++}",
                    GameId = game,
                },
            }
        );

    public JToken Ask(string path, object body)
    {
        var asked = Task.Run(async () =>
        {
            using var content = new StringContent(JsonConvert.SerializeObject(body), Encoding.UTF8, "application/json");
            using var answer = await _client.PostAsync(new Uri(_game.Backend.Address + path), content);
            var text = await answer.Content.ReadAsStringAsync();
            Assert.True(answer.IsSuccessStatusCode, $"{path}: {answer.StatusCode} {text}");
            return JToken.Parse(text);
        });
        _game.Until(() => asked.IsCompleted);
        return asked.GetAwaiter().GetResult();
    }

    public void Dispose() => _client.Dispose();
}
