using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>Lets the practice partners move when it is their turn, by the same path as a person.</summary>
internal sealed class Partners : IBackendFeature
{
    private const string MoveTask = "partners.move";
    private const int DefaultPlaybackSeconds = 5;

    // Should thinking fail, or the back end end meanwhile, they think again.
    private static readonly TimeSpan Retry = TimeSpan.FromMinutes(1);

    private static readonly Dictionary<HqxId, Partner> All = Partner.All.ToDictionary(partner => partner.Id);

    public void Map(Routes routes)
    {
        routes.On<GameCreated>((call, news) => Wait(call, news.Game));
        routes.On<MoveStored>((call, news) => Wait(call, news.Game));
        routes.On<PlayerShown>(Describe);
        routes.On<SettingsShown>(
            (_, news) =>
            {
                news.Document["OpenPracticePartnerBotIds"] = JArray.FromObject(Ids(isOpen: true));
                news.Document["PracticePartnerBotIds"] = JArray.FromObject(Ids(isOpen: false));
            }
        );
        routes.On<ExperimentShown>(
            (_, news) =>
            {
                if (news.Experiment is "lxo3_open_practice_partners" or "lxo3_practice_partners")
                    news.Variables["bot_pool"] = JsonConvert.SerializeObject(
                        Ids(isOpen: news.Experiment == "lxo3_open_practice_partners", offered: true)
                    );
            }
        );
        routes.Due(MoveTask, Move);
    }

    public void Begin(Call call)
    {
        foreach (var partner in Partner.All)
        {
            if (call.Data.Number($"select 1 from players where id = {partner.Id.Value}") != null)
                continue;
            call.Data.Run($"insert into accounts (id, created) values ({partner.Id.Value}, {call.Unix})");
            var profile = new Profile { Image = Portraits.PathOf(partner.Portrait) };
            call.Feature<Players>().Add(call, partner.Id, partner.Name, profile, new UserUpdateFields());
        }
        // Whoever was thinking when the last one was killed has kept the player waiting.
        call.Feature<Schedule>().Hasten(call, MoveTask);
    }

    public static bool Has(HqxId player) => All.ContainsKey(player);

    /// <summary>Whether the other player's client makes his moves, as the game's data says. It never does so for people.</summary>
    public static bool IsMovedByClient(StoredGame game, HqxId player) =>
        Has(player) && game.Data.BotConfig?.ClientAuthoritative == true;

    private static IEnumerable<long> Ids(bool isOpen, bool offered = false) =>
        Partner
            .All.Where(partner => partner.IsOpen == isOpen && (partner.IsOffered || !offered))
            .Select(partner => partner.Id.Value);

    private static void Describe(Call call, PlayerShown news)
    {
        if (!All.TryGetValue(news.User.Id, out var partner))
            return;
        news.User.Level = partner.Level;
        news.User.LastPlayedTime = call.Unix;
    }

    private static void Wait(Call call, StoredGame game)
    {
        if (game.IsOver || !Has(game.PlayerToMove) || IsMovedByClient(game, game.PlayerToMove))
            return;
        var pause = game.Data.ImmediatePlayback == true ? 0 : game.Data.PlaybackSeconds ?? DefaultPlaybackSeconds;
        call.Later(call.Now.AddSeconds(pause), MoveTask, new { game = game.Id });
    }

    private static void Move(Call call)
    {
        var id = (long)call.Question.ReadObject()["game"]!;
        if (call.Feature<GameStore>().Find(call, id) is not { IsOver: false } game)
            return;
        if (!All.TryGetValue(game.PlayerToMove, out var partner))
            return;
        call.Later(call.Now + Retry, MoveTask, new { game = id });
        call.Aside(() => Think(call.Options.Content, game, partner), Play);
    }

    private static MoveData Think(BackendContent content, StoredGame game, Partner partner)
    {
        content.LoadWords(game.Language, partner.WordList);
        game.Viewer = partner.Id;
        var simulation = GameSimulation.Create(game);
        simulation.Init();
        simulation.StepToLastMove();
        // The same game goes the same way every time.
        var random = new Random(unchecked((int)game.RandomSeed * 31 + game.Moves.Count));
        var move = partner.MakeBot().PlayTurn(simulation, partner.Id, random);
        move.GameId = game.Id;
        move.UserId = partner.Id;
        return move;
    }

    /// <summary>Unless the game has gone on while he was thinking.</summary>
    private static Reply Play(Call call, MoveData move) =>
        call.Feature<GameStore>().Find(call, move.GameId) is { IsOver: false } game
        && game.Moves.Count == move.MoveIndex
        && game.PlayerToMove == move.UserId
            ? call.Feature<GameBook>().Play(call, game, move, endsGame: true) ?? Reply.Done
            : Reply.Done;
}
