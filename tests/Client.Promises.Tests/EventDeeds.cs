using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

/// <summary>In the events of a week, and with whom each day suggests.</summary>
internal static class EventDeeds
{
    private static readonly DateTimeOffset TowerDay = new(2026, 3, 19, 12, 0, 0, TimeSpan.Zero);

    private static readonly DateTimeOffset RaceDay = new(2026, 3, 16, 12, 0, 0, TimeSpan.Zero);

    public static readonly Deed[] All =
    [
        new(
            "a paid climb in the tower",
            PrepareClimb,
            Deeds.Tap("TowerEntry/Pay"),
            (Belonging.Coins, -20),
            (Belonging.Climbs, 1)
        )
        {
            Time = TowerDay,
            Life = TimeSpan.FromDays(4),
            ComesToNothingLate = true,
        },
        new("a card in the tower", EnterTower, Deeds.Tap("Cards/TowerCard_01"), (Belonging.TowerFloors, 1))
        {
            Time = TowerDay,
            Life = TimeSpan.FromDays(4),
            ComesToNothingLate = true,
            Waits = true,
        },
        new(
            "a rescue in the tower",
            MeetGhost,
            Deeds.Tap("StandardDialog/Primary"),
            (Belonging.Coins, -45),
            (Belonging.Climbs, 1)
        )
        {
            Time = TowerDay,
            Life = TimeSpan.FromDays(4),
            ComesToNothingLate = true,
        },
        new("the way out of the tower", WinInTower, Deeds.Tap("TowerLeave/Go"), (Belonging.Coins, 3))
        {
            Time = TowerDay,
            Life = TimeSpan.FromDays(4),
            Waits = true,
        },
        new("a race", OpenRace, static game => game.TapText("On your marks!"), (Belonging.Races, 1))
        {
            Time = RaceDay,
            Life = TimeSpan.FromDays(3),
            Waits = true,
        },
        new("the last step of a race", BeginLastStep, Deeds.Tap("Tools/Play"), (Belonging.Boxes, 1))
        {
            Time = RaceDay,
            Life = TimeSpan.FromDays(3),
            // Others went on meanwhile.
            ComesToNothingLate = true,
        },
        new("the match of the day", MeetMatch, Deeds.Tap("MatchDialog/Play"), (Belonging.MatchesToday, 1)),
    ];

    private static ModelRoot Root => ModelRoot.Instance!;

    private static void PrepareClimb(TestGame game)
    {
        Begin(game);
        // On a slow line events come after the coins.
        game.Until(static () => Root.DedidAdozavManager.ChallengeModel is not null);
        var (player, running) = (Root.UserManager.CurrentUserId.Value, Root.DedidAdozavManager.ChallengeModel!.Id);
        game.Backend.Do(call =>
            call.Data.Run(
                $"insert into climbs (player, event, began, is_paid, state) values ({player}, {running}, {call.Unix}, 0, 2)"
            )
        );
        SeeTower(game);
        game.Tap("TowerEventCard_01");
        game.Until(() => game.Stage.Has("TowerEntry/Pay"));
    }

    private static void EnterTower(TestGame game)
    {
        Begin(game);
        game.EnterTower();
        game.Until(() => game.Stage.Has("TowerCard_01/Closed/Chest"));
    }

    /// <summary>On the third floor. The first rescue of all was a gift.</summary>
    private static void MeetGhost(TestGame game)
    {
        ComeToThirdFloor(game, state: 1);
        game.Tap("TowerEventCard_01");
        game.Tap("TowerRescue/Pay");
        game.Until(() => game.Stage.Has("StandardDialog/Primary"));
    }

    private static void WinInTower(TestGame game)
    {
        ComeToThirdFloor(game, state: 0);
        game.Tap("TowerEventCard_01");
        game.Tap("TowerScreen/Leave");
    }

    private static void ComeToThirdFloor(TestGame game, int state)
    {
        EnterTower(game);
        game.Tap("TowerScreen/Leave");
        game.Backend.Do(call =>
            call.Data.Run(
                $"update climbs set state = {state}, level = 3, rescues = 1, prizes = 'tower_coins_1 tower_coins_2'"
            )
        );
        SeeTower(game);
    }

    private static void SeeTower(TestGame game)
    {
        var known = Root.ChallengesManager.FetchClassicChallengesByType(
            ChallengePollType.ChallengeUpdate,
            [ChallengeType.DedidAdozavChallenge],
            shouldPrune: true,
            force: true
        );
        game.Until(() => known.IsCompleted);
    }

    private static void OpenRace(TestGame game)
    {
        Begin(game);
        Root.FtueFlagManager.SetFtueFlagData(FtueFlagType.DoziRodo, FtueFlagState.FtueComplete);
        game.Tap("RaceCard_01");
        game.Until(() => game.Stage.HasText("On your marks!"));
    }

    private static void BeginLastStep(TestGame game)
    {
        OpenRace(game);
        game.TapText("On your marks!");
        game.Until(static () => Root.DoziRodoManager.CurrentRaceStatus == RaceStatus.InProgress);
        var player = Root.UserManager.CurrentUserId.Value;
        game.Backend.Do(call =>
            call.Data.Run($"update racers set steps = {$"{call.Unix} {call.Unix} {call.Unix}"} where player = {player}")
        );
        game.Settle();
        Root.DialogManager.CloseAllEligibleDialogs(true);
        _ = Root.GameUIManager.StartCreateGameFlow(
            Root.OpenPracticePartnersManager.NextBotUser!.HqxId,
            GameCreateType.Discover
        );
        game.Until(static () => BoardPlay.IsIdle);
        game.LayWord();
        Assert.True(BoardPlay.Board.GetStagedMoveScore() >= Root.DoziRodoManager.CurrentTierData!.MoveThreshold);
    }

    private static void MeetMatch(TestGame game)
    {
        Deeds.Begin(game);
        game.Until(static () => Root.MOTDManager.IsAvailable);
        Root.DialogManager.SpawnDialogWithData<MOTDDialogViewModel>();
        game.Until(() => game.Stage.Has("MatchDialog/Play"));
    }

    private static void Begin(TestGame game)
    {
        game.OpenEvents();
        game.Until(static () => Root.EconomyManager.CoinBalance > 0);
    }
}
