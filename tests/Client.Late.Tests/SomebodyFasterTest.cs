using System.Runtime.CompilerServices;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Clubs;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;
using BackendClubs = Lexaloo.Backend.Clubs;

namespace Lexaloo.Tests;

/// <summary>What a player wants has become impossible, and his game hasn't heard of it.</summary>
public sealed class SomebodyFasterTest
{
    [Theory]
    [InlineData("an officer", "This player isn’t in the club anymore.")]
    [InlineData("the lead", "This player isn’t in the club anymore.")]
    [InlineData("an open club", "This club no longer exists")]
    public void He_reads_the_reason(string name, string reason)
    {
        var deed = Deeds.Find(name);
        using var game = deed.MakeGame();
        Begin(deed, game);
        var club = game.Stage.Has("ClubCard_01/Name") ? game.Stage.Text("ClubCard_01/Name") : null;
        game.Backend.Do(EmptyClubs);
        deed.Tap(game);
        game.Until(() => game.Stage.HasText(reason));
        game.Until(() => !game.Stage.Has("ClubMemberMenu"));
        game.Until(() => club is null || !game.Stage.HasText(club));
    }

    [Theory]
    [InlineData("delete from clubs", "This club no longer exists")]
    [InlineData("update clubs set door = 2", "You’ve asked to join. You’re in as soon as the club agrees.")]
    public void Whoever_takes_a_club_that_is_offered_among_his_games_reads_why_he_isnt_in_it(string change, string why)
    {
        using var game = new TestGame();
        game.OpenClubs();
        game.Until(static () => ModelRoot.Instance!.GuildsUIManager.CanOfferClub);
        game.Tap("GamesHomeTab");
        game.CloseGreetings();
        game.UntilCard(() => game.Stage.CanTapText("Join"));
        game.Backend.Do(call => call.Data.Run(FormattableStringFactory.Create(change))).Finish();
        game.Stage.Tap(text: "Join");
        game.Until(() => game.Stage.HasText(why));
        game.Tap("StandardDialog/Primary");
        game.Settle();
        Assert.False(ModelRoot.Instance!.DialogManager.HasDialogs);
    }

    [Theory]
    [InlineData("an open club")]
    [InlineData("a club of his own")]
    public void Whoever_has_joined_a_club_on_another_device_is_shown_that_when_he_wants_one_here(string name)
    {
        var deed = Deeds.Find(name);
        using var game = deed.MakeGame();
        BeginUntold(deed, game);
        game.JoinElsewhere("Bees");
        deed.Tap(game);
        game.Until(() => game.Stage.Has("ClubWelcome/Title"));
        Assert.Equal("Bees", game.Stage.Text("ClubWelcome/Title"));
        game.Settle();
        Assert.False(game.Stage.Has("StandardDialog"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_reminds_somebody_who_has_just_given_up_or_blocked_him_sees_that_this_game_has_gone(
        bool isBlocked
    )
    {
        var deed = Deeds.Find("a reminder");
        using var game = deed.MakeGame();
        Begin(deed, game);
        var begun = ModelRoot.Instance!.GamesManager.ActiveGames.Single(static game =>
            game.Opponent?.DisplayName == "Ben"
        );
        var (player, ben) = (ModelRoot.Instance!.UserManager.CurrentUserId, begun.Opponent!.HqxId);
        game.Backend.Do(call =>
        {
            if (isBlocked)
                call.Data.Run(
                    $"insert into blocks (player, other, since) values ({ben.Value}, {player.Value}, {call.Unix})"
                );
            else
                call.Feature<GameBook>().GiveUp(call, call.Feature<GameStore>().Find(call, begun.Id!.Value)!, ben);
        });
        deed.Tap(game);
        game.Until(() => !ModelRoot.Instance!.GamesManager.ActiveGames.Contains(begun));
        game.Settle();
        Assert.False(game.Stage.HasText("That didn’t work"));
    }

    /// <param name="lost">What doesn't get through: his word, so that he hears of the end by a fetch, or that end.</param>
    /// <param name="waits">At the board.</param>
    [Theory]
    [InlineData(null, true, "Their time ran out")]
    [InlineData("/moves", true, "Their time ran out")]
    [InlineData("/show_multiple", true, "This game is over")]
    [InlineData(null, false, "This game is over")]
    public void Whoever_plays_a_word_just_after_the_end_of_his_game_reads_how_it_has_ended(
        string? lost,
        bool waits,
        string end
    )
    {
        using var expected = new RecordedLog();
        var deed = Deeds.Find("a word in a game");
        using var game = deed.MakeGame();
        deed.Begin(game);
        game.Settle();
        var begun = (GameModel)BoardPlay.Board.Simulation.Game;
        // Who goes back has left the board before he hears of it.
        SlowLine.Steady = 2;
        game.Backend.Do(call =>
            call.Feature<GameBook>()
                .GiveUp(call, call.Feature<GameStore>().Find(call, begun.Id!.Value)!, begun.Opponent!.HqxId)
        );
        // What the game asks regularly could tell him before his word is judged, or in place of what is lost.
        bool IsLost(string url) =>
            lost is not null && url.Contains(lost, StringComparison.Ordinal)
            || url.Contains("poll_sub_type=timer", StringComparison.Ordinal)
                && (lost == "/show_multiple" || !begun.IsOutOfSync);
        game.NextCut = url => IsLost(url) ? Cut.BeforeRequest : Cut.None;
        deed.Tap(game);
        if (lost == "/moves")
            _ = ModelRoot.Instance!.GamesManager.FetchGames(GamePollSubType.Debug, forceRefresh: true);
        if (!waits)
            game.Back();
        game.Until(() => game.Stage.HasText(end));
        game.Stage.Run(5);
        Assert.True(game.Stage.HasText(end));
        Assert.Equal(end == "Their time ran out", ModelRoot.Instance!.NavigationManager.IsOnGameboardRoute);
        Assert.Single(ModelRoot.Instance!.DialogManager.DialogStack.AllDialogs, static dialog => !dialog.IsEmbedded);
    }

    [Fact]
    public void Whoever_swaps_letters_as_the_other_gives_up_sees_the_end_once()
    {
        using var expected = new RecordedLog();
        using var game = new TestGame();
        game.BeginFirstGame();
        var begun = (GameModel)BoardPlay.Board.Simulation.Game;
        game.PlayWord(begun);
        game.AwaitTurn(begun);
        game.Tap("Tools/Swap");
        game.Tap("KeepTurn");
        game.Tap(game.Stage.Find("RackTiles").Children[0].Name);
        game.AwaitAnswers();
        SlowLine.Steady = 1;
        game.Tap("SwapChosen");
        game.Backend.Do(call =>
            call.Feature<GameBook>()
                .GiveUp(call, call.Feature<GameStore>().Find(call, begun.Id!.Value)!, begun.Opponent!.HqxId)
        );
        var ends = game.Stage.CountShows("Result");
        game.Until(() => ends() > 0);
        game.Stage.Run(15);
        Assert.Equal(1, ends());
    }

    [Fact]
    public void Whoever_plays_a_word_as_the_other_gives_up_sees_no_board_come_or_go()
    {
        using var expected = new RecordedLog();
        using var game = new TestGame();
        game.BeginFirstGame();
        var begun = (GameModel)BoardPlay.Board.Simulation.Game;
        game.PlayWord(begun);
        game.AwaitTurn(begun);
        game.LayWord();
        game.AwaitAnswers();
        var hasMoved = false;
        game.Stage.Passed += () =>
            StageSearch.Find(game.Stage.Stage, item =>
                item.Name == "GameboardClassic"
                && (hasMoved |= MathF.Abs(StageTouch.AreaOf(item).Corner.X) is > 0 and < 375)
            );
        game.Tap("Tools/Play");
        game.Backend.Do(call =>
            call.Feature<GameBook>()
                .GiveUp(call, call.Feature<GameStore>().Find(call, begun.Id!.Value)!, begun.Opponent!.HqxId)
        );
        game.Until(() => game.Stage.Has("Result"));
        game.Stage.Run(2);
        Assert.False(hasMoved);
    }

    [Theory]
    [InlineData("the clubs' store")]
    [InlineData("double trophies")]
    [InlineData("an officer")]
    [InlineData("an invited friend")]
    public void Whom_no_news_of_his_removal_has_reached_hears_of_it_as_he_does_something_in_the_club(string name)
    {
        var deed = Deeds.Find(name);
        using var game = deed.MakeGame();
        BeginUntold(deed, game);
        var player = ModelRoot.Instance!.LoginManager.HqxId;
        game.Backend.Do(call => BackendClubs.Leave(call, BackendClubs.FindOf(call, player)!, player, isRemoved: true))
            .Finish();
        game.Settle();
        Assert.True(ModelRoot.Instance!.GuildsManager.IsInGuild);

        deed.Tap(game);
        game.Until(() => game.Stage.HasText("You’re not in the club anymore"));
        game.Tap("StandardDialog/Primary");
        game.Settle();
        Assert.False(ModelRoot.Instance!.DialogManager.HasDialogs);
    }

    /// <summary>An answer that comes later would tell him.</summary>
    private static void Begin(Deed deed, TestGame game)
    {
        deed.Begin(game);
        game.AwaitAnswers();
    }

    /// <summary>From then on no news reaches him.</summary>
    private static void BeginUntold(Deed deed, TestGame game)
    {
        var isUntold = false;
        game.CutsLine = () => isUntold;
        Begin(deed, game);
        isUntold = true;
    }

    /// <summary>Everybody else leaves, and clubs without members close. No client is told.</summary>
    private static void EmptyClubs(Call call)
    {
        var player = ModelRoot.Instance!.UserManager.CurrentUserId.Value;
        call.Data.Run($"delete from club_members where player != {player}");
        call.Data.Run($"delete from clubs where id not in (select club from club_members)");
    }
}
