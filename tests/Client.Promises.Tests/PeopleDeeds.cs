/*
 * Lists deeds that have to do with another player, each with a beginning that stops just before
 * the deed, the tap that does it, and the change it must bring. The beginnings build on one
 * another: BeginWithBen starts a game with a new player called Ben, and Resign, AwaitMove,
 * OpenSafety and the chat steps go on from there. Where Ben himself has to act, his part is played
 * on the back end. The steps wait for a control or for a state of the model before they go on, as
 * answers arrive while the game runs.
 */
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

/// <summary>With somebody who is no computer opponent.</summary>
internal static class PeopleDeeds
{
    /// <summary>
    /// The number beside a belonging is the change from before the tap to after it, so a favourite
    /// or a mute taken back counts -1. Waits lets PromisesTest accept that nothing has changed.
    /// AddsUp keeps TappedAgain from tapping again, which in FriendCell_01 could hit the friend who
    /// has moved up.
    /// </summary>
    public static readonly Deed[] All =
    [
        new("a declined game", WantToDecline, Deeds.Tap("StandardDialog/Primary"), (Belonging.EndedGames, 1)),
        new("a rematch", Resign, Deeds.Tap("Rematch"), (Belonging.Games, 1)),
        new("a reminder", AwaitMove, Remind, (Belonging.Nudges, 1)),
        new("a hidden game", EditOldGames, Delete, (Belonging.HiddenGames, 1)),
        new("a message", WriteMessage, Deeds.Tap("Send"), (Belonging.Messages, 1)),
        new("a favourite", SeeFriends, Deeds.Tap("FriendCell_05/Face/Favorite"), (Belonging.Favorites, 1)),
        // Those with a heart come first, and then the others move up.
        new("a favourite taken back", SeeFavorite, Deeds.Tap("FriendCell_01/Face/Favorite"), (Belonging.Favorites, -1))
        {
            AddsUp = true,
        },
        new("a game by a link", HearOfBen, OpenLinkToBen, (Belonging.Games, 1)),
        new("a sticker in a talk", ChooseSticker, Deeds.Tap("StickerCell_01"), (Belonging.Messages, 1)),
        new("a blocked player", WantToBlock, Deeds.Tap("StandardDialog/Primary"), (Belonging.Blocks, 1))
        {
            Waits = true,
        },
        new("a muted player", OpenSafety, Deeds.Tap("Mute"), (Belonging.Mutes, 1)) { Waits = true },
        new("a mute taken back", Mute, Deeds.Tap("Unmute"), (Belonging.Mutes, -1)) { Waits = true },
        new("a report", FillReport, Deeds.Tap("OpponentReportAbuse/Send"), (Belonging.Reports, 1)),
    ];

    private static ModelRoot Root => ModelRoot.Instance!;

    /// <summary>
    /// Ben opens the game and plays its first word on the back end, so that it reaches the player
    /// as one he can still decline. The dialog is left open, and its confirmation is the deed.
    /// </summary>
    private static void WantToDecline(TestGame game)
    {
        Deeds.Begin(game);
        var player = Root.UserManager.CurrentUserId;
        var ben = game.NewPlayer("Ben");
        Happen(game, call =>
        {
            // Open and Play give null when they succeed; anything else ends the test here and not
            // later at a screen that never comes.
            Assert.Null(call.Feature<GameBook>().Open(call, ben, player, new CreateGameParams(), out var begun));
            var board = Referee.Of(call.Options.Content, begun!, ben).Simulation;
            // The fixed seed gives the bot the same random numbers in every run.
            var word = new Bot().PlayTurn(board, ben, new Random(1));
            Assert.Null(call.Feature<GameBook>().Play(call, begun!, word));
        });
        // The game was made on the back end, so its name can be tapped only after the model has
        // heard of it.
        game.Until(static () => Root.GamesManager.ActiveGames.Any(IsWithBen));
        game.TapText("Ben");
        game.Tap("StartOfGame/Screen/Decline");
        game.Until(() => game.Stage.CanTap("StandardDialog/Primary"));
    }

    /// <summary>
    /// Plays a word, gives up, and opens the game anew once it is over, which leads to the offer of
    /// a rematch. EditOldGames uses it too, to get an ended game.
    /// </summary>
    private static void Resign(TestGame game)
    {
        var begun = BeginWithBen(game);
        game.PlayWord(begun);
        game.Tap("Tools/More");
        game.Tap("Menu/Resign");
        game.Tap("StandardDialog/Primary");
        game.Until(() => begun.IsGameOver);
        game.Open();
        game.Until(() => game.Stage.CanTap("Rematch"));
    }

    /// <summary>
    /// After the player's word it is Ben's turn, and nobody plays for him. Twenty-five hours pass
    /// with the game closed before the reminder is looked for.
    /// </summary>
    private static void AwaitMove(TestGame game)
    {
        game.PlayWord(BeginWithBen(game));
        game.Close();
        game.Clock.Jump(TimeSpan.FromHours(25));
        game.Open();
        game.Until(() => game.Stage.CanTap("Nudge"));
    }

    /// <summary>What has come late may have pushed that game out of sight.</summary>
    private static void Remind(TestGame game)
    {
        ScrollTo(game, "Nudge");
        game.Tap("Nudge");
    }

    /// <summary>
    /// Resign leaves an ended game with Ben, and the way back to the list goes through that game's
    /// footer. Delete shows only after Edit has been tapped, so the list is searched twice.
    /// </summary>
    private static void EditOldGames(TestGame game)
    {
        Resign(game);
        game.TapText("Ben");
        game.Tap("Footer/ToGames");
        // They lie below all others.
        ScrollTo(game, "Edit");
        game.Tap("Edit");
        ScrollTo(game, "Delete");
    }

    /// <summary>The game is hidden once it has left the list.</summary>
    private static void Delete(TestGame game)
    {
        // Looked for again, since the list may have changed after EditOldGames had scrolled to it.
        ScrollTo(game, "Delete");
        game.Tap("Delete");
        game.Stage.Run(1);
    }

    /// <summary>A wide window has the games in two columns.</summary>
    private static void ScrollTo(TestGame game, string name)
    {
        // Pulls nine times at the most and stops as soon as the name can be tapped. It returns
        // either way, so the caller's next tap is what shows whether the name was found.
        game.Until(() => game.Stage.CanTap("GamesPanel/Columns/List"));
        for (var drags = 0; drags < 9 && !game.Stage.CanTap(name); drags++)
        {
            // The name may stand in either column, so each round pulls both. A column that can't
            // be tapped, as in a narrow window, is passed over.
            foreach (var column in (string[])["GamesPanel/Columns/List", "GamesPanel/Columns/Others"])
                if (game.Stage.CanTap(column))
                    Pull(game, column);
            // The list has to come to rest before the loop asks again whether the name can be
            // tapped.
            game.Settle();
        }
    }

    /// <summary>The finger rests before it lifts, or the list would coast past what is looked for.</summary>
    private static void Pull(TestGame game, string list)
    {
        // The same finger is put down, moved and lifted, which makes one drag of 300 out of the
        // three calls.
        game.Stage.Put(list, finger: 0);
        game.Stage.Move(new(0, 300), finger: 0);
        game.Stage.Run(0.5f);
        game.Stage.Lift(finger: 0);
    }

    /// <summary>
    /// Needs the chat that BeginWithBen unlocks. The guidelines come up first and must be tapped
    /// away before the field can be reached.
    /// </summary>
    private static void WriteMessage(TestGame game)
    {
        BeginWithBen(game);
        game.Tap("Chat/Button");
        game.Tap("CommunityGuidelines/Main");
        game.Tap("Field");
        game.Stage.Type("Hello!");
    }

    private static void SeeFriends(TestGame game)
    {
        Deeds.Begin(game);
        game.Tap("FriendsHomeTab");
        game.Until(() => game.Stage.CanTap("FriendCell_05/Face/Favorite"));
    }

    /// <summary>
    /// Gives the fifth friend a heart. He then moves to the front, which is why the deed that takes
    /// it back taps FriendCell_01.
    /// </summary>
    private static void SeeFavorite(TestGame game)
    {
        SeeFriends(game);
        game.Tap("FriendCell_05/Face/Favorite");
        game.Tap("FavoritesFtue/Screen/Panel/Ok");
        // The first change must have been sent, so that taking the heart back is a change of its
        // own and the counts before it are settled.
        game.Until(static () => !Root.FavoriteFriendsManager.HasSomethingToSend);
    }

    private static void HearOfBen(TestGame game)
    {
        Deeds.Begin(game);
        game.NewPlayer("Ben");
    }

    /// <summary>
    /// The beginning and the tap share nothing but the game, so Ben's id is read back by his name,
    /// which HearOfBen has given him.
    /// </summary>
    private static void OpenLinkToBen(TestGame game)
    {
        long ben = 0;
        game.Backend.Do(call => ben = call.Data.Number($"select id from players where name = 'Ben'") ?? 0).Finish();
        _ = Root.DeepLinkManager.HandleLink($"?lx_action=create&lx_user_id={ben}");
    }

    private static void ChooseSticker(TestGame game)
    {
        BeginWithBen(game);
        game.Tap("Chat/Button");
        game.Tap("CommunityGuidelines/Main");
        game.Tap("Stickers");
        game.Until(() => game.Stage.Has("StickerCell_01"));
    }

    /// <summary>
    /// Counts on a player who has muted nobody before, as the wait ends at exactly one. The safety
    /// panel is then opened a second time to reach Unmute.
    /// </summary>
    private static void Mute(TestGame game)
    {
        OpenSafety(game);
        game.Tap("Mute");
        game.Until(static () => Belonging.Mutes.Shown!(Root) == 1);
        game.Tap("OpponentProfile/Panel/Safety");
        game.Until(() => game.Stage.Has("Unmute"));
    }

    /// <summary>
    /// Shared by the mute, block and report deeds. The text "Block" tells that the panel's choices
    /// are there.
    /// </summary>
    private static void OpenSafety(TestGame game)
    {
        BeginWithBen(game);
        game.Tap("Header/Opponent/Avatar");
        game.Tap("OpponentProfile/Panel/Safety");
        game.Until(() => game.Stage.HasText("Block"));
    }

    private static void WantToBlock(TestGame game)
    {
        OpenSafety(game);
        game.TapText("Block");
        game.Until(() => game.Stage.CanTap("StandardDialog/Primary"));
    }

    /// <summary>
    /// Goes through the whole form and stops before Send, which is the deed.
    /// </summary>
    private static void FillReport(TestGame game)
    {
        OpenSafety(game);
        game.TapText("Report");
        game.TapText("The name, or what they do");
        game.Tap("OpponentReportAbuse/What");
        // The categories are fetched, and index 0 would throw on an empty list, so the fetch is
        // awaited first.
        game.Until(static () => !Root.ReportingManager.IsCategoriesFetchNeeded);
        game.TapText(Root.ReportingManager.GetSortedListOfCategories()[0]);
        game.Tap("ScrollMultiSelect/Done");
        game.Until(() => game.Stage.CanTap("OpponentReportAbuse/Send"));
    }

    /// <summary>
    /// A game that has no opponent yet compares null with "Ben" and is passed over.
    /// </summary>
    private static bool IsWithBen(GameModel game) => game.Opponent?.DisplayName == "Ben";

    /// <summary>
    /// Begins a game through a link that names Ben's id, and returns when the game is in the list
    /// and the board is idle. Call it once for a player: Single throws if two active games are with
    /// Ben.
    /// </summary>
    public static GameModel BeginWithBen(TestGame game)
    {
        Deeds.Begin(game);
        // Unlocked for the message and sticker deeds, which open the chat from here.
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Chat);
        game.Until(static () => Root.FeatureProgressionManager.IsFeatureUnlocked(MilestoneFeatureNames.Chat));
        var ben = game.NewPlayer("Ben");
        _ = Root.DeepLinkManager.HandleLink($"?lx_action=create&lx_user_id={ben.Value}");
        game.Until(static () => Root.GamesManager.ActiveGames.Any(IsWithBen) && BoardPlay.IsIdle);
        return Root.GamesManager.ActiveGames.Single(IsWithBen);
    }

    /// <summary>Words load on the main thread if they can, and it would wait for itself.</summary>
    private static void Happen(TestGame game, Action<Call> work)
    {
        // The work runs on another thread while Until keeps the game running on this one, so words
        // that need the main thread can load.
        var happening = Task.Run(() => game.Backend.Do(work).Finish());
        game.Until(() => happening.IsCompleted);
        // Throws what the work has thrown, such as a failed assertion in it, which the wait alone
        // would pass over.
        happening.GetAwaiter().GetResult();
    }
}
