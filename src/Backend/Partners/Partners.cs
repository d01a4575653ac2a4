using System.Collections.Immutable;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Wire;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>Lets the practice partners move when it is their turn, by the same path as a person.</summary>
internal sealed class Partners : IBackendFeature
{
    private const string MoveTask = "partners.move";
    private const int DefaultPlaybackSeconds = 5;
    private const int DaysHere = 500;

    // A new player reads hints between his first moves.
    private const string FirstGames = "NuxStartGameDialog";
    private const int FirstMoves = 6;
    private const int FirstPlaybackSeconds = 10;

    // Should thinking fail, or the back end end meanwhile, they think again.
    private static readonly TimeSpan Retry = TimeSpan.FromMinutes(1);

    private int _thinking;

    /// <summary>Whether somebody thinks about his move, and hasn't made it yet.</summary>
    public bool AreThinking => Volatile.Read(ref _thinking) > 0;

    public void Map(Routes routes)
    {
        routes.On<GameCreated>((call, news) => Wait(call, news.Game));
        routes.On<MoveStored>(
            (call, news) =>
            {
                // Whoever answered at once would be faster than the player's client, which ends the game.
                if (!news.IsLast)
                    Wait(call, news.Game);
            }
        );
        routes.On<PlayerShown>(Describe);
        routes.On<SettingsShown>(
            (call, news) =>
            {
                news.Document["OpenPracticePartnerBotIds"] = JArray.FromObject(Ids(call, isOpen: true));
                // Who isn't offered is an opponent of a feature, which tells of him itself.
                news.Document["PracticePartnerBotIds"] = JArray.FromObject(Ids(call, isOpen: false, offered: true));
            }
        );
        routes.On<ExperimentShown>(
            (call, news) =>
            {
                if (news.Experiment is "lxo3_open_practice_partners" or "lxo3_practice_partners")
                    news.Variables["bot_pool"] = JsonConvert.SerializeObject(
                        Ids(call, isOpen: news.Experiment == "lxo3_open_practice_partners", offered: true)
                    );
            }
        );
        routes.Due(MoveTask, Move);
    }

    public void Begin(Call call)
    {
        foreach (var partner in All(call))
            Add(call, partner);
        // Whoever was thinking when the last one was killed has kept the player waiting.
        call.Feature<Schedule>().Hasten(call, MoveTask);
    }

    public static bool Has(HqxId player) => Partner.IsPartner(player.Value);

    /// <summary>Whether players may choose him.</summary>
    public static bool IsOffered(Call call, HqxId player) => Find(call, player) is { IsOffered: true };

    /// <summary>Whether the other player's client makes his moves. It never does so for people.</summary>
    public static bool IsMovedByClient(StoredGame game, HqxId player) =>
        Has(player) && game.Kind.IsPartnerMovedByClient;

    public static Partner? Find(Call call, HqxId player) =>
        All(call).FirstOrDefault(partner => partner.Id == player.Value);

    private static IReadOnlyList<Partner> All(Call call) => call.Options.Content.Rows<Partner>();

    private static void Add(Call call, Partner partner)
    {
        if (call.Data.Number($"select 1 from players where id = {partner.Id}") != null)
            return;
        // Somebody may have called himself so before the partner came.
        var owner = call.Data.Number($"select id from players where name = {partner.Name}");
        if (owner != null)
            call.Data.Run($"update players set name = {PlayerNames.Numbered(call, partner.Name)} where id = {owner}");
        call.Data.Run($"insert into accounts (id, created) values ({partner.Id}, {call.Unix})");
        var profile = new Profile { Image = Portraits.PathOf(partner.Portrait) };
        // Partners are older than their clubs, and haven't all come on one day.
        var since = call.Now.AddDays(-DaysHere - partner.Id % DaysHere);
        call.Feature<Players>().Add(call, new HqxId(partner.Id), partner.Name, profile, new UserUpdateFields(), since);
    }

    private static IEnumerable<long> Ids(Call call, bool isOpen, bool offered = false) =>
        All(call)
            .Where(partner => partner.IsOpen == isOpen && (partner.IsOffered || !offered))
            .Select(partner => partner.Id);

    private static void Describe(Call call, PlayerShown news)
    {
        if (Find(call, news.User.Id) is not { } partner)
            return;
        news.User.Level = partner.Level;
        news.User.LastPlayedTime = call.Unix;
    }

    private static void Wait(Call call, StoredGame game)
    {
        if (game.IsOver || !Has(game.PlayerToMove) || IsMovedByClient(game, game.PlayerToMove))
            return;
        var pause =
            game.Data.ImmediatePlayback == true ? 0
            : game.CreateType == FirstGames && game.Moves.Count < FirstMoves ? FirstPlaybackSeconds
            : game.Data.PlaybackSeconds ?? DefaultPlaybackSeconds;
        call.Later(call.Now.AddSeconds(pause), MoveTask, new { game = game.Id, move = game.Moves.Count });
    }

    private void Move(Call call)
    {
        var turn = call.Question.ReadObject();
        if (
            call.Feature<GameStore>().Find(call, (long)turn["game"]!) is not { IsOver: false } game
            // The partner has moved in that turn already. After it comes another one in its own time, or the end.
            || turn["move"] is { } move && (int)move != game.Moves.Count
        )
            return;
        if (Find(call, game.PlayerToMove) is not { } partner)
            return;
        call.Later(call.Now + Retry, MoveTask, new { game = game.Id, move = game.Moves.Count });
        call.Afterwards(() => Interlocked.Increment(ref _thinking));
        call.Aside(
            () => Think(call.Options.Content, game, partner),
            Play,
            atEnd: () => Interlocked.Decrement(ref _thinking)
        );
    }

    private static MoveData Think(BackendContent content, StoredGame game, Partner partner)
    {
        content.LoadWords(game.Language, partner.WordList);
        var player = game.Viewer = game.PlayerToMove;
        var simulation = GameSimulation.Create(game);
        simulation.Init();
        simulation.StepToLastMove();
        // The same game goes the same way every time. Neighbouring seeds would begin alike.
        var random = new Random(unchecked((int)game.RandomSeed));
        foreach (var _ in game.Moves)
            random.Next();
        var move = MakeBot(partner, content, game.Language, random).PlayTurn(simulation, player, random);
        move.GameId = game.Id;
        move.UserId = player;
        return move;
    }

    /// <param name="chance">Some turns go better than others. Without it, all are alike.</param>
    public static Bot MakeBot(Partner partner, BackendContent content, LocaleCode language, Random? chance = null)
    {
        var bot = new PoliteBot(
            content.LoadOpponentWords(language, partner.WordList),
            content.ImpoliteWordsOf(language),
            partner.KnowsFewWords ? content.CommonWordsOf(language) : ImmutableHashSet<string>.Empty
        );
        if (partner is { Lowest: > 0 } or { Highest: < 100 })
            bot.AddRule(new ScoreWithinPercentileRule(partner.Lowest, partner.Highest));
        if (partner.Target > 0)
            bot.AddRule(
                chance is null ? new TargetScoreRule(1, partner.Target) : new UnevenTargetRule(partner, chance)
            );
        if (partner.Tiles != 0)
            bot.AddRule(new WordLengthRule(partner.Tiles));
        if (partner.Points != 0)
            bot.AddRule(new WordScoreRule(partner.Points));
        if (partner.Words != 0)
            bot.AddRule(new WordCountRule(partner.Words));
        return bot;
    }

    /// <summary>Unless the game has gone on while he was thinking.</summary>
    private static Reply Play(Call call, MoveData move) =>
        call.Feature<GameStore>().Find(call, move.GameId) is { IsOver: false } game
        && game.Moves.Count == move.MoveIndex
        && game.PlayerToMove == move.UserId
            ? call.Feature<GameBook>().Play(call, game, move, endsGame: true) ?? Reply.Done
            : Reply.Done;
}
