/*
 * Lists what a player can do in the tower, the race, the match of the day and a collection, each
 * with the change it must bring. A preparing method leads a new game to the moment before the
 * decisive tap; a test such as PromisesTest then counts, taps and counts again. The preparations
 * build on each other: MeetGhost and WinInTower go through ComeToThirdFloor, which goes through
 * EnterTower. Several write straight to the test's backend, so the client has to hear of the
 * change before the next tap relies on it.
 */
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

/// <summary>In the events of a week, and with the tokens of a season.</summary>
internal static class EventDeeds
{
    /// <summary>
    /// KeepTokens appends a collection's id with an ampersand, so this has to keep its question
    /// mark and at least one parameter.
    /// </summary>
    private const string CollectionsLink = "?lx_action=navigate&lx_screen=collections";

    /// <summary>
    /// A Thursday at noon. The tower's deeds have a Life of four days, so a late return falls on
    /// the Monday after.
    /// </summary>
    private static readonly DateTimeOffset TowerDay = new(2026, 3, 19, 12, 0, 0, TimeSpan.Zero);

    /// <summary>
    /// A Monday at noon. Three days of Life lead to Thursday noon, when the tower's deeds begin.
    /// </summary>
    private static readonly DateTimeOffset RaceDay = new(2026, 3, 16, 12, 0, 0, TimeSpan.Zero);

    /// <summary>
    /// The times of both collection deeds are reckoned from its Start and End, and KeepTokens looks
    /// for its Id, so they move together when this moment is changed.
    /// </summary>
    private static readonly CollectionRun Collection = CollectionRun.Of(new(2026, 3, 2, 12, 0, 0, TimeSpan.Zero));

    /// <summary>
    /// Static fields are set from top to bottom, so this must stay below the days and the
    /// collection it reads. The pairs are differences, not balances: a paid climb must show 20
    /// coins fewer and one climb more.
    /// </summary>
    public static readonly Deed[] All =
    [
        new(
            "a paid climb in the tower",
            PrepareClimb,
            Deeds.Tap("TowerEntry/Play"),
            (Belonging.Coins, -20),
            (Belonging.Climbs, 1)
        )
        {
            // After four days away neither half may happen: the 20 coins must still be there, and
            // no climb may have been added.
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
            Deeds.Tap("TowerRescue/Pay"),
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
        new("left tokens", KeepTokens, Deeds.Tap("CollectionExchange/Screen/Panel/Exchange"), (Belonging.Coins, 10))
        {
            Time = Collection.End.AddDays(-5),
            // Nobody takes them any more.
            Life = TimeSpan.FromDays(30),
            ComesToNothingLate = true,
        },
        new(
            "a thing of a collection",
            OpenThing,
            Deeds.Tap("CollectionItemDialog/Screen/Panel/Unlock"),
            (Belonging.Tokens, -10),
            (Belonging.CollectionThings, 1)
        )
        {
            Time = Collection.Start.AddDays(20),
        },
    ];

    /// <summary>
    /// Looked up at each use and not kept, because KeepTokens closes and opens the game in the
    /// middle of its work.
    /// </summary>
    private static ModelRoot Root => ModelRoot.Instance!;

    /// <summary>
    /// Puts an unpaid climb into the running event first, so that the one begun by the deed's tap
    /// is the one that costs 20 coins.
    /// </summary>
    private static void PrepareClimb(TestGame game)
    {
        Begin(game);
        // Both ids are the client's own, so Begin must have brought the player in and opened the
        // events before they are read.
        var (player, running) = (Root.UserManager.CurrentUserId.Value, Root.DedidAdozavManager.ChallengeModel!.Id);
        game.Backend.Do(call =>
            call.Data.Run(
                $"insert into climbs (player, event, began, is_paid, state) values ({player}, {running}, {call.Unix}, 0, 2)"
            )
        );
        // The row went in behind the client's back. Without a new look the card would open on what
        // the client knew before.
        SeeTower(game);
        game.Tap("TowerEventCard_01");
        game.Until(() => game.Stage.Has("TowerEntry/Play"));
    }

    /// <summary>
    /// Ends when the first card shows its closed chest, since the deed's tap goes to that very
    /// card.
    /// </summary>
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
        game.Until(() => game.Stage.Has("TowerRescue/Pay"));
    }

    /// <summary>
    /// Leave only brings up the question here. Go, which pays out the prizes, is left for the
    /// deed's own tap.
    /// </summary>
    private static void WinInTower(TestGame game)
    {
        ComeToThirdFloor(game, state: 0);
        game.Tap("TowerEventCard_01");
        game.Tap("TowerScreen/Leave");
    }

    private static void ComeToThirdFloor(TestGame game, int state)
    {
        EnterTower(game);
        // He steps out before his climb is rewritten, so that his next tap on the event's card
        // enters it as it then stands.
        game.Tap("TowerScreen/Leave");
        // Two floors are behind him, with prizes of 1 and 2 coins, which make the 3 that the way
        // out brings. One rescue is used, so the next one costs 45 coins. There is no where
        // clause: every climb in the test's backend is changed.
        game.Backend.Do(call =>
            call.Data.Run(
                $"update climbs set state = {state}, level = 3, rescues = 1, prizes = 'tower_coins_1 tower_coins_2'"
            )
        );
        SeeTower(game);
    }

    /// <summary>
    /// Fetches the tower's challenge with force and waits for the end of the call, so that rows
    /// just written to the backend are known to the client.
    /// </summary>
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

    /// <summary>
    /// Stops at the starting text without tapping it, as that tap is the race's own deed.
    /// BeginLastStep goes on from here and taps it itself.
    /// </summary>
    private static void OpenRace(TestGame game)
    {
        Begin(game);
        // Must come before the tap on the card, so that the card leads to the start and not to an
        // introduction.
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
        // The inner string makes one value of three times, such as "50 50 50" at time 50. Three
        // steps are thereby done and the next is the last. Only this player's row is changed.
        game.Backend.Do(call =>
            call.Data.Run($"update racers set steps = {$"{call.Unix} {call.Unix} {call.Unix}"} where player = {player}")
        );
        game.Settle();
        // Whatever has opened by now would lie over the board and catch the taps that follow.
        Root.DialogManager.CloseAllEligibleDialogs(true);
        _ = Root.GameUIManager.StartCreateGameFlow(
            Root.OpenPracticePartnersManager.NextBotUser!.HqxId,
            GameCreateType.Discover
        );
        game.Until(static () => BoardPlay.IsIdle);
        game.LayWord();
        // A word below the tier's threshold wouldn't do for the step. With a threshold of 20, a
        // word of 18 fails here, and not later as a box that never came.
        Assert.True(BoardPlay.Board.GetStagedMoveScore() >= Root.DoziRodoManager.CurrentTierData!.MoveThreshold);
    }

    /// <summary>
    /// Needs no events, so it starts with Deeds.Begin, and opens the dialog itself once the match
    /// is available.
    /// </summary>
    private static void MeetMatch(TestGame game)
    {
        Deeds.Begin(game);
        game.Until(static () => Root.MOTDManager.IsAvailable);
        Root.DialogManager.SpawnDialogWithData<MOTDDialogViewModel>();
        game.Until(() => game.Stage.Has("MatchDialog/Play"));
    }

    /// <summary>Until the collection, which is complete, has ended.</summary>
    private static void KeepTokens(TestGame game)
    {
        WinTokens(game);
        // One of each thing completes the collection, so the 10 tokens are left over. Single also
        // demands that just one collection is active.
        var (player, things) = (
            Root.UserManager.CurrentUserId,
            Root.CollectionsManager.ActiveCollections.Single()
                .Items.Select(static thing => new PackageProductResponse
                {
                    ProductIdentifier = thing.ProductIdentifier,
                    Quantity = 1,
                })
        );
        game.Backend.Do(call =>
                call.Feature<Wallet>()
                    .Give(call, player, new() { PackageIdentifier = "", PackageProducts = [.. things] }, "collected")
            )
            .Finish();
        game.Close();
        // The deed starts five days before the end, so ten days lead to five days after it.
        game.Clock.Jump(TimeSpan.FromDays(10));
        game.Open();
        // While the game opens there may be no root yet, or one that isn't ready. Then the
        // collection must be over and its 10 tokens still counted.
        game.Until(static () =>
            ModelRoot.Instance is { AllManagersInitialized.Value: true } root
            && root.CollectionsManager.GetCollectionModel($"{Collection.Id}") is { } ended
            && !ended.IsActive()
            && root.CollectionsManager.GetCoinBalance(ended) == 10
        );
        game.Tap("SeasonEnd/Screen/Panel/Ok");
        game.Settle();
        // The collection has ended, so the link has to name it.
        _ = Root.DeepLinkManager.HandleLink($"{CollectionsLink}&lx_collection_id={Collection.Id}");
        game.Tap("Excess");
        game.Tap("Prizes/Second");
        game.Until(() => game.Stage.Has("CollectionExchange/Screen/Panel/Exchange"));
    }

    private static void WinTokens(TestGame game)
    {
        Deeds.Begin(game);
        game.Until(static () => Root.CollectionsManager.ActiveCollections.Any());
        var player = Root.UserManager.CurrentUserId;
        game.Backend.Do(call => call.Feature<Wallet>().Give(call, player, "season_tokens_10", "gift")).Finish();
        // The backend gives the tokens, and the client learns of them later. Going on at once
        // could find it without any.
        game.Until(static () => Root.EconomyManager.HasCollectionTokens);
    }

    private static void OpenThing(TestGame game)
    {
        WinTokens(game);
        // These four marks keep introductions and hints from standing before the thing. It costs
        // 10 tokens, just what WinTokens gave.
        Root.CollectionsUIManager.SetHasSeenMainIntroFTUE();
        Root.CollectionsUIManager.SetTooltipFTUESeen();
        Root.CollectionsUIManager.SetHasSeenCollectionCoinFTUE();
        Root.CollectionsUIManager.SetItemUnlockableDialogDisplayed();
        _ = Root.DeepLinkManager.HandleLink(CollectionsLink);
        game.Tap("CollectionItem_01");
        game.Until(() => game.Stage.Has("CollectionItemDialog/Screen/Panel/Unlock"));
    }

    private static void Begin(TestGame game)
    {
        game.OpenEvents();
        // A balance above zero shows that the player's coins have arrived. Counting sooner would
        // take their arrival for a change made by the deed.
        game.Until(static () => Root.EconomyManager.CoinBalance > 0);
    }
}
