using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Solo;

namespace Lexaloo.Tests;

/// <summary>Against computer opponents.</summary>
internal static class SoloDeeds
{
    private const int WordsOfGame = 5;

    /// <summary>On the last day of a ladder.</summary>
    private static readonly DateTimeOffset LastDay = new(2026, 3, 29, 12, 0, 0, TimeSpan.Zero);

    /// <summary>The last day of a ladder on which there are powers.</summary>
    private static readonly DateTimeOffset LastDayOfPowers = new(2026, 3, 22, 12, 0, 0, TimeSpan.Zero);

    public static readonly Deed[] All =
    [
        new(
            "the last word of a solo game",
            BeginLastSoloWord,
            Deeds.Tap("Tools/Play"),
            (Belonging.Words, 1),
            (Belonging.EndedGames, 1)
        )
        {
            Time = LastDay,
        },
        new("the stars of a solo game", BeginLastStars, Deeds.Tap("Tools/Play"), (Belonging.SoloPrizes, 1))
        {
            Time = LastDay,
            // It opens by itself then.
            IsOutOfSightLate = true,
        },
        new(
            "a solo game for a ticket",
            BeatFirstOpponent,
            Deeds.Tap("Next"),
            (Belonging.FurtherSoloGames, 1),
            (Belonging.Tickets, -1)
        )
        {
            Time = LastDay,
            Waits = true,
        },
        new(
            "another move in a solo game",
            LoseSoloGame,
            Deeds.Tap("Buy"),
            (Belonging.Coins, -20),
            (Belonging.FurtherMoves, 1)
        )
        {
            Time = LastDay,
            ComesToNothingLate = true,
        },
        new(
            "a paid run on the ladder",
            EndFreeRuns,
            Deeds.Tap("RunStats/Pay"),
            (Belonging.Coins, -20),
            (Belonging.Runs, 1)
        )
        {
            Hurry = PickPower,
            Time = LastDayOfPowers,
            ComesToNothingLate = true,
        },
        new("a power on the ladder", OpenPowers, static game => game.TapText("Take it"), (Belonging.Powers, 1))
        {
            Time = LastDayOfPowers,
            ComesToNothingLate = true,
        },
        new("the last word on the ladder", BeginLastWordOnLadder, Deeds.Tap("Tools/Play"), (Belonging.LadderPrizes, 1))
        {
            Time = LastDayOfPowers,
            IsOutOfSightLate = true,
        },
    ];

    private static ModelRoot Root => ModelRoot.Instance!;

    private static void BeginLastSoloWord(TestGame game)
    {
        BeginSoloGame(game);
        PlayWords(game, WordsOfGame - 1);
        AwaitTurn(game);
        game.LayWord();
    }

    /// <summary>Seven bring a box, and six are there.</summary>
    private static void BeginLastStars(TestGame game)
    {
        BeginLastSoloWord(game);
        var (player, sequence) = (
            Root.UserManager.CurrentUserId.Value,
            ((GameModel)BoardPlay.Board.Simulation.Game).GameData.SoloChallengeExtraData!.ChallengeSequenceId
        );
        game.Backend.Do(call =>
        {
            foreach (var goal in (int[])[1, 2])
                call.Data.Run(
                    $"""
                    insert into solo_games (game, player, sequence, goal, ended, stars)
                    values ({-goal}, {player}, {sequence}, {goal}, 1, 3)
                    """
                );
        });
    }

    /// <summary>With so many tickets that none come by themselves.</summary>
    private static void BeatFirstOpponent(TestGame game)
    {
        BeginSoloGame(game);
        var player = Root.UserManager.CurrentUserId.Value;
        game.Backend.Do(call =>
            call.Data.Run($"insert or replace into solo_tickets values ({player}, 9, {call.Unix})")
        );
        var known = Root.EnergyManager.FetchEnergy();
        PlayWords(game, WordsOfGame);
        game.Until(() => known.IsCompleted && game.Stage.Has("Next"));
    }

    private static void LoseSoloGame(TestGame game)
    {
        BeginSoloGame(game);
        for (var word = 0; word < WordsOfGame; word++)
        {
            AwaitTurn(game);
            BoardPlay.Board.PlayPassMove();
            game.Until(static () => !BoardPlay.IsIdle);
        }
        game.Until(() =>
            game.Stage.Has("Buy") && BoardPlay.Board.Simulation.Game is GameModel { HasPendingMove: false }
        );
        // Nobody buys one by mistake.
        game.Stage.Run(3);
    }

    private static void BeginSoloGame(TestGame game)
    {
        Deeds.Begin(game);
        game.TapText("New game");
        game.TapText("Solo ladder");
        game.TapText("Got it");
        game.Tap("LadderCell_06/Card/Line/Play");
    }

    private static void EndFreeRuns(TestGame game)
    {
        BeginOnLadder(game);
        var (player, running) = (Root.UserManager.CurrentUserId.Value, Root.LegendaryLadderManager.ChallengeId);
        game.Backend.Do(call =>
        {
            for (var run = 0; run < 2; run++)
                call.Data.Run($"insert into ladder_runs (player, event, is_over) values ({player}, {running}, 1)");
        });
        LookAtPower(game);
        game.TapText("Take it");
        game.Until(static () => BoardPlay.IsIdle);
        game.Tap("More");
        game.Tap("Resign");
        game.Tap("GiveUp");
        game.Until(() => game.Stage.Has("RunStats/Pay"));
    }

    private static void OpenPowers(TestGame game)
    {
        BeginOnLadder(game);
        LookAtPower(game);
    }

    private static void LookAtPower(TestGame game)
    {
        game.PlayOnLadder();
        game.Until(() => game.Stage.HasText("Take it"));
        game.Tap("Card1");
    }

    private static void PickPower(TestGame game)
    {
        if (game.Stage.CanTapText("Take it"))
            game.Stage.Tap(text: "Take it");
        else if (game.Stage.CanTap("Card1"))
            game.Stage.Tap("Card1");
    }

    /// <summary>The top is one word away.</summary>
    private static void BeginLastWordOnLadder(TestGame game)
    {
        const int LevelsBelow = 6;
        BeginOnLadder(game);
        var begun = Root.LegendaryLadderManager.StartRunAsync();
        game.Until(() => begun.IsCompleted);
        // What the back end tells of it would take back what follows.
        game.AwaitAnswers();
        game.Backend.Do(static call =>
        {
            call.Data.Run($"update ladder_levels set level = {LevelsBelow}");
            for (var level = 0; level < LevelsBelow; level++)
                call.Data.Run(
                    $"""
                    insert into ladder_levels (run, level, offered, has_ended, is_reached)
                    select id, {level}, '', 1, 1 from ladder_runs
                    """
                );
        });
        var known = Root.LegendaryLadderManager.FetchChallengeForUpdate();
        game.Until(() => known.IsCompleted);
        LookAtPower(game);
        game.TapText("Take it");
        PlayWords(game, WordsOfGame - 1);
        AwaitTurn(game);
        game.LayWord();
    }

    private static void BeginOnLadder(TestGame game)
    {
        Deeds.Begin(game);
        game.Until(static () => Root.LegendaryLadderManager.IsChallengeActive);
    }

    private static void PlayWords(TestGame game, int count)
    {
        for (; count > 0; count--)
        {
            AwaitTurn(game);
            game.LayWord();
            game.Tap("Tools/Play");
            game.Until(static () => !BoardPlay.IsIdle);
        }
    }

    private static void AwaitTurn(TestGame game) =>
        game.Until(static () => BoardPlay.IsIdle && BoardPlay.Board.Simulation.IsLocalPlayersTurn);
}
