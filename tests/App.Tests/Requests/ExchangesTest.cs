using System.Text.RegularExpressions;
using Brisko.Core.Net;
using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Json;
using Lexaloo.Common.Localisation;
using Lexaloo.Game;
using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests.App;

/// <summary>Client and back end each keep to the same exchanges, so that they can't agree on the same mistake.</summary>
public sealed partial class ExchangesTest
{
    [Fact]
    public void The_client_asks_so_and_understands_the_answer()
    {
        var answer = "";
        using var app = new TestApp(static table => table.AddLogin(), http => http.Response.WriteAsync(answer));
        var calls = Calls(app);
        Assert.Equal(Exchange.All.Length, calls.Length);
        foreach (var (exchange, call) in Exchange.All.Zip(calls))
        {
            answer = exchange.Answer;
            var understood = JsonConvert.SerializeObject(app.Wait(call()), LexaJsonSerializer.ServerResponseSettings);
            var sent = app.BackEnd.Requests[^1];
            Assert.Equal(
                $"{exchange.Method.ToString().ToUpperInvariant()} {exchange.Target}",
                $"{sent.Method} {sent.Target}"
            );
            Assert.Equal(exchange.Method != WebMethod.Get, sent.Headers.ContainsKey("Idempotency-Key"));
            Assert.True(
                sent.Text == exchange.Question || JToken.DeepEquals(Read(exchange.Question), Read(sent.Text)),
                $"{exchange.Title}: {sent.Text}"
            );
            Assert.Empty(Exchange.Differences(Read(exchange.Answer), Read(understood), JToken.DeepEquals));
        }
    }

    [Fact]
    public void The_back_end_understands_the_question_and_answers_so()
    {
        using var app = new TestApp(static _ => { });
        app.LogIn();
        var ben = Ask(app, WebMethod.Post, "/hqx/sessions/create", """{"guest_user":true}""");
        // What the back end chooses itself, by what the exchanges call it.
        var chosen = new Dictionary<string, string> { ["5002"] = $"{ben["id"]}", ["Ben"] = $"{ben["name"]}" };
        app.LogIn();
        // New players would get better tiles.
        app.Backend.Do(call =>
            call.Data.Run($"insert into plays select id, {1001}, 1, 0, 6, 'IF', 2, 0, 0, 0, 0, '' from accounts")
        );
        foreach (var exchange in Exchange.All)
        {
            var answer = Ask(app, exchange.Method, Translate(exchange.Target), Translate(exchange.Question));
            Assert.Empty(
                Exchange.Differences(Read(exchange.Answer), answer, IsSame).Select(it => $"{exchange.Title}: {it}")
            );
        }

        string Translate(string text) =>
            Choice().Replace(text, name => chosen.GetValueOrDefault(name.Value, name.Value));

        bool IsSame(JValue expected, JValue actual)
        {
            var name = $"{expected}";
            if (Choice().IsMatch(name))
                chosen.TryAdd(name, $"{actual}");
            return chosen.GetValueOrDefault(name, name) == $"{actual}";
        }
    }

    /// <summary>In the order of the exchanges.</summary>
    private static Func<Task<object?>>[] Calls(TestApp app)
    {
        var games = new GamesService(app.Kit<IQSRService>());
        var newGame = new CreateGameParams
        {
            CreateType = "Profile",
            OpponentId = new(5002),
            RandomSeed = 5,
            Game = new(new() { GameLang = new(LocaleCode.EN) }),
        };
        var word = new MoveData
        {
            GameId = 8001,
            UserId = new(5001),
            FromX = 7,
            FromY = 6,
            ToX = 7,
            ToY = 7,
            Text = "29,83,",
            Points = 6,
            BoardChecksum = 79,
            Words = ["IF"],
        };
        var switches = new UserUpdateFields
        {
            WordOfTheDayPushNotificationsEnabled = false,
            YourTurnOnlyPushNotificationsEnabled = true,
        };
        return
        [
            () => Value(app.Kit<ISessionService>().Create("token", isGuest: true, updateEmail: false)),
            () => Value(app.Kit<IUserService>().FetchUserByUsername("Ben")),
            () => Value(games.CreateGame(newGame)),
            () => Value(games.FetchGames(new(GamePollType.Poll, GamePollSubType.Timer), false, null)),
            () => Value(new MoveService(app.Kit<IQSRService>()).SendMove(word)),
            () => Value(new GamesService(app.Get<Outbox>()).NudgeGame(8001)),
            () => Value(new UserDataService(app.Kit<IQSRService>()).UpdateUserDataWithToken(switches)),
            () => Value(new UserDataService(app.Kit<IQSRService>()).SetUserData(UserDataField.ReferralTier, "2")),
            () => Value(app.Kit<INetworkAccountService>().BlockUser([new HqxId(5002)])),
        ];
    }

    private static async Task<object?> Value<T>(Task<ServiceClientResult<T>> asking) => (await asking).ResponseValue;

    private static JToken Ask(TestApp app, WebMethod method, string target, string question)
    {
        var body = question.Length == 0 ? null : question;
        var result = app.Wait(app.Kit<ServiceClientBase>().RequestString(target[1..], method, body));
        Assert.True(result.IsSuccessful, $"{target}: {result}");
        return Read(result.Response!.Text!);
    }

    /// <summary>Without members that hold nothing.</summary>
    private static JToken Read(string text)
    {
        var json = JToken.Parse(text);
        foreach (var member in json.SelectTokens("$..*").Where(value => value.Type == JTokenType.Null).ToList())
            member.Parent!.Remove();
        return json;
    }

    /// <summary>Ids and names.</summary>
    [GeneratedRegex(@"\b([58]00\d|Ben)\b")]
    private static partial Regex Choice();
}
