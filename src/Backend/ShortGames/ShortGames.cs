/*
 * Has a practice partner open a short game with a player some time after another of his games has
 * ended. The end of a game only schedules a task: a week later after a short game, or a minute
 * later once his record shows five games. When the task falls due, it looks anew whether he is
 * still there and not busy, and draws one of the free partners at random.
 */
using Lexaloo.Simulation;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>Nobody can begin a short game by himself, so practice partners do.</summary>
internal sealed class ShortGames : IBackendFeature
{
    private const string AskTask = "short_games.ask";
    private const string CreateType = ShortGame.Prefix + "AutoBot";
    private const int GamesBefore = 5;

    // The player is still looking at his result.
    private static readonly TimeSpan Pause = TimeSpan.FromMinutes(1);
    /// <summary>
    /// Both the wait after a short game and the time for which an ended one keeps the player busy.
    /// The two belong together: for a game that ended at T the task is due at T + 7 days, when the
    /// strict comparison in IsBusy just stops counting it. With a shorter wait the task would find
    /// him busy and return without scheduling another.
    /// </summary>
    private static readonly TimeSpan Rest = TimeSpan.FromDays(7);

    public void Map(Routes routes)
    {
        routes.GameKinds.Add(new ShortGame());
        routes.On<GameEnded>(
            static (call, news) =>
            {
                // The count must equal five exactly, so a sixth or seventh game of another kind
                // schedules nothing more.
                foreach (var player in news.Game.Players.Where(static player => !Partners.Has(player)))
                    if (news.Game.Kind.Type == GameType.FastPlay)
                        AskLater(call, player, Rest);
                    else if (news.WasPlayed && CountPlayed(call, player) == GamesBefore)
                        AskLater(call, player, Pause);
            }
        );
        routes.Due(AskTask, Ask);
    }

    private static void AskLater(Call call, HqxId player, TimeSpan pause) =>
        call.Later(call.Now + pause, AskTask, new { player = player.Value });

    private static int CountPlayed(Call call, HqxId player) => new PlayerRecord(call, player).Games;

    private static void Ask(Call call)
    {
        var player = new HqxId((long)call.Question.ReadObject()["player"]!);
        if (call.Feature<Players>().Find(call, player) is not { } user || IsBusy(call, player))
            return;
        HqxId[] free =
        [
            .. call
                .Options.Content.Rows<Partner>()
                .Where(static partner => partner is { IsOffered: true, IsOpen: false })
                .Select(static partner => new HqxId(partner.Id))
                .Where(partner => !GameStore.HasRunning(call, player, partner)),
        ];
        // Every offered partner already has a game with him, so the task puts itself off by a day
        // instead of ending.
        if (free.Length == 0)
        {
            AskLater(call, player, TimeSpan.FromDays(1));
            return;
        }
        var wish = new CreateGameParams
        {
            CreateType = CreateType,
            Game = new(new GameDataModel { GameLang = user.UserLocales?.Values.FirstOrDefault() ?? default }),
        };
        call.Feature<GameBook>().Open(call, free[call.Chance.Next(free.Length)], player, wish, out _);
    }

    /// <summary>One short game is enough, and a rematch begins a new week.</summary>
    private static bool IsBusy(Call call, HqxId player) =>
        call.Data.Number(
            $"""
            select 1 from seats join games on id = game
            where player = {player.Value} and create_type like {ShortGame.Prefix + "%"}
                and create_type <> {SoloGame.CreateType}
                and ended > {(call.Now - Rest).ToUnixTimeSeconds()}
            """
        ) != null;
}
