using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>The game is closed, and the others go on.</summary>
public sealed class AwayTest : IDisposable
{
    /// <summary>High enough for the whole list.</summary>
    private readonly TestGame _game = new() { Device = Device.Phone375 with { Height = 1600 } };

    public void Dispose() => _game.Dispose();

    [Fact]
    public void What_came_meanwhile_waits_also_after_another_start_until_the_player_has_seen_it()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        ModelRoot.Instance!.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Chat);
        var self = ModelRoot.Instance!.UserManager.CurrentUserId;
        var (ben, cleo, dana) = (_game.NewPlayer("Ben"), _game.NewPlayer("Cleo"), _game.NewPlayer("Dana"));
        var (withCleo, withDana) = (Begin(cleo, self, moves: 4), Begin(dana, self, moves: 4));
        _game.Stage.Run(3);
        _game.Close();

        Begin(ben, self, moves: 1);
        _game
            .Backend.Do(call =>
            {
                call.Feature<GameBook>().GiveUp(call, withCleo, cleo);
                var talk = ConversationUtils.GetConversationId(Accounts.PidOf(self), Accounts.PidOf(dana));
                call.Feature<Conversations>()
                    .Tell(call, talk, new() { Type = new(MessageType.Plaintext) }, "Are you still there?", dana);
            })
            .Finish();
        for (var starts = 0; starts < 2; starts++)
        {
            _game.Open();
            _game.UntilHome();
            _game.Until(() =>
                _game.Stage.Has("Opponent/Unread")
                && _game.Stage.HasText("wants to play with you")
                && _game.Stage.HasText("RESULTS")
            );
        }

        _game.TapText("wants to play with you");
        _game.Tap("StartOfGame/Accept");
        GoBack();
        _game.TapText("You won: their time ran out");
        _game.Skip("Result");
        _game.Tap("Result/ToGames");
        _game.UntilHome();
        _game.TapText("Dana");
        _game.Until(static () => BoardPlay.IsIdle);
        _game.Tap("Chat/Button");
        _game.TapText("Got it");
        _game.TapText("Accept");
        _game.Until(static () => ModelRoot.Instance!.ConversationManager.Model.Conversations.Values.All(IsRead));
        _game.Tap("Bar/Back");
        GoBack();
        for (var starts = 0; starts < 2; starts++)
        {
            _game.Open();
            _game.UntilHome();
            _game.Until(() => _game.Stage.HasText("Dana"));
            Assert.False(_game.Stage.Has("Opponent/Unread"));
            Assert.False(_game.Stage.HasText("wants to play with you") || _game.Stage.HasText("RESULTS"));
        }
    }

    [Fact]
    public void Who_is_greeted_after_weeks_sees_the_games_of_now()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        var self = ModelRoot.Instance!.UserManager.CurrentUserId;
        Begin(_game.NewPlayer("Ben"), self, moves: 3);
        _game.Open();
        _game.Until(() => _game.Stage.HasText("Ben"));
        // From then on it is known when he was here.
        _game.Until(static () => ModelRoot.Instance!.RemoteStorageManager.WhenFirstFetchComplete.IsCompleted);
        _game.Settle();
        _game.Close();

        _game.Clock.Jump(TimeSpan.FromDays(30));
        var game = Begin(_game.NewPlayer("Cleo"), self, moves: 3);
        var isSlow = true;
        _game.FirstCut = address =>
            isSlow && address.Contains("hqx/games?", StringComparison.Ordinal) ? Cut.BeforeRequest : Cut.None;
        _game.Open();
        _game.Until(() => _game.Stage.HasText("Ben"));
        _game.Stage.Run(2);
        isSlow = false;
        _game.CloseGreetings();
        _game.Until(() => _game.Stage.Has("MatchCell/Tooltip"));
        _game.Settle();
        Assert.True(_game.Stage.HasText("Cleo"));

        _game.Backend.Do(call => call.Data.Run($"delete from seats where game = {game.Id}")).Finish();
        ModelRoot.Instance!.GamesManager.FetchGames(GamePollSubType.Debug, forceRefresh: true);
        _game.Until(() => !_game.Stage.HasText("Cleo"));
        _game.Settle();
        Assert.True(_game.Stage.Has("MatchCell/Tooltip"));
    }

    /// <summary>Until the first answer comes, the list shows the games of then.</summary>
    [Theory]
    [InlineData(false, "It ended in the meantime.")]
    [InlineData(true, "It ended before your last move arrived, so that move can’t count anymore.")]
    public void Who_goes_on_with_a_game_that_ended_weeks_ago_is_told(bool moves, string text)
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        var ben = _game.NewPlayer("Ben");
        var game = Begin(ben, ModelRoot.Instance!.UserManager.CurrentUserId, moves: 3);
        _game.Open();
        _game.Until(() => _game.Stage.HasText("Ben"));
        _game.Close();

        _game.Backend.Do(call => call.Feature<GameBook>().GiveUp(call, game, ben)).Finish();
        _game.Clock.Jump(TimeSpan.FromDays(30));
        var isOffline = true;
        _game.FirstCut = address =>
            isOffline && address.Contains("hqx/", StringComparison.Ordinal) ? Cut.Offline : Cut.None;
        _game.Open();
        _game.TapText("Ben");
        _game.Until(static () => BoardPlay.IsIdle);
        if (moves)
        {
            _game.LayWord();
            _game.Tap("Tools/Play");
            GoBack();
            _game.Open();
            _game.UntilHome();
        }
        isOffline = false;
        _game.Until(() => _game.Stage.HasText(text));
        Assert.True(_game.Stage.HasText("Your game with Ben"));
        _game.TapText("OK");
        _game.Until(() => !_game.Stage.HasText("Ben"));
    }

    private static bool IsRead(ConversationModel talk) =>
        talk.UnreadMsgCount == 0 && talk.LastMarkedReadMessageId == talk.HighestMessageId;

    private void GoBack()
    {
        _game.Until(static () => BoardPlay.IsIdle);
        _game.Tap("Header/Back");
        _game.UntilHome();
    }

    private StoredGame Begin(HqxId one, HqxId other, int moves)
    {
        StoredGame? begun = null;
        _game
            .Backend.Do(call =>
            {
                call.Feature<GameBook>().Open(call, one, other, new() { CreateType = "Alpha" }, out begun);
                for (var move = 0; move < moves; move++)
                    call.Feature<GameBook>()
                        .Play(call, begun!, new() { UserId = move % 2 == 0 ? one : other, MoveIndex = move });
            })
            .Finish();
        return begun!;
    }
}
