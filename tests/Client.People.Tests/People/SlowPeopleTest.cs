using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.People;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>What a player reads of others while the line takes its time.</summary>
public sealed class SlowPeopleTest : IDisposable
{
    private readonly TestGame _game = new();

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose()
    {
        SlowLine.Steady = null;
        _game.Dispose();
    }

    [Fact]
    public void Whoever_looks_at_his_things_asks_for_each_kind_once()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        // Else they have just been told.
        _game.Until(static () => Root.CollectionsManager.AreKnown.Value);
        _game.Open();
        _game.UntilHome();
        _game.Tap("Bar/Profile");
        _game.AwaitAnswers();
        List<string> asked = [];
        _game.NextCut = address =>
        {
            asked.Add(new Uri(address).AbsolutePath);
            return Cut.None;
        };
        SlowLine.Steady = 0.5;
        _game.Tap("Parts/YourThings");
        _game.Stage.Run(2);
        Assert.Single(asked, "/hqx/badges");
        Assert.Single(asked, "/hqx/users/collections");
    }

    [Fact]
    public void Who_opens_a_talk_isnt_told_that_nothing_was_written()
    {
        var ben = BeginWithBen();
        Write(ben, Enumerable.Range(1, 120).Select(static number => $"Hello {number}"));
        _game.Settle();

        SlowLine.Steady = 0.5;
        _game.Open();
        _game.TapText("Ben");
        _game.Tap("Chat/Button");
        ReadUntil("Hello 120", "Say hello to Ben!");
        Assert.True(_game.Stage.HasText("Answer Ben?"));
        // Who he is stands above the very first message.
        ReadUntil("Hello 115", "playing since 2026");
    }

    [Fact]
    public void Who_opens_a_talk_reads_what_was_written_after_one_answer()
    {
        var ben = BeginWithBen();
        Write(ben, Enumerable.Range(1, 60).Select(static number => $"Hello {number}"));
        Root.ConversationManager.SendNewMessage(TalkWith(ben), "Hi Ben!", MessageType.Plaintext);
        _game.Until(static () => !Root.ConversationManager.HasSomethingToSend);
        _game.Settle();

        _game.Open();
        _game.TapText("Ben");
        _game.Until(static () => BoardPlay.IsIdle);
        _game.Until(static () => Root.ConversationManager.WhenKnown.IsCompleted);
        _game.Settle();
        SlowLine.Steady = 1;
        _game.Tap("Chat/Button");
        _game.Stage.Run(1);
        Assert.Equal((true, false), (_game.Stage.HasText("Hi Ben!"), _game.Stage.HasText("Hello 60")));
        _game.Stage.Run(1.5f);
        Assert.True(_game.Stage.HasText("Hello 60"));
    }

    [Fact]
    public void Who_was_writing_as_the_first_message_came_writes_on_once_he_has_accepted()
    {
        var ben = BeginWithBen();
        _game.Tap("Chat/Button");
        _game.Until(() => _game.Stage.HasText("Say hello to Ben!"));
        _game.Settle();
        _game.Stage.Type("Hi");
        var place = _game.Stage.Find("ChatScreen/Panel/List").Below<ChatBioContainerMessageViewModel>().Single();
        Write(ben, ["Are you there?"]);
        var (height, isGliding) = (HeightOf(place), false);
        _game.Until(() =>
        {
            isGliding |= Math.Abs(HeightOf(place) - height) is > 1 and < 100;
            return _game.Stage.CanTapText("Accept");
        });
        Assert.True(isGliding, "The talk jumps.");
        _game.TapText("Accept");
        _game.Settle();
        _game.Stage.Type(" Ben!");
        Assert.True(_game.Stage.HasText("Hi Ben!"));
    }

    [Fact]
    public void Who_leaves_the_board_opens_no_talk_over_his_games_and_goes_on_from_there()
    {
        BeginWithBen();
        _game.Settle();

        Assert.True(_game.Stage.CanTap("Chat/Button"));
        _game.Stage.Tap("Header/Back");
        Assert.False(_game.Stage.CanTap("Chat/Button"));
        _game.UntilHome();
        _game.TapText("Ben");
        _game.Until(static () => BoardPlay.IsIdle);
    }

    [Fact]
    public void On_another_device_nobody_is_asked_whether_he_wants_to_go_on_with_a_talk()
    {
        const string Address = "ann@example.com";
        _game.Open();
        _game.LogIn(Address);
        Unlock(MilestoneFeatureNames.Chat);
        var ben = _game.NewPlayer("Ben");
        _ = Root.DeepLinkManager.HandleLink($"?lx_action=create&lx_user_id={ben.Value}");
        _game.Until(static () => BoardPlay.IsIdle);
        Root.ConversationManager.SendNewMessage(TalkWith(ben), "Hi Ben!", MessageType.Plaintext);
        _game.Settle();
        Write(ben, ["Hello!"]);
        _game.Until(static () => !Root.ConversationManager.HasSomethingToSend);
        _game.LogOut();

        _game.ChangeDevice();
        _game.Open();
        _game.Until(() => _game.Stage.Has("Sheet/Email"));
        SlowLine.Steady = 0.5;
        // What he has agreed to elsewhere takes longest.
        _game.NextCut = static url =>
            url.Contains("/privateBlob/", StringComparison.Ordinal) ? Cut.BeforeRequest : Cut.None;
        _game.LogIn(Address);
        Unlock(MilestoneFeatureNames.Chat);
        Root.ConversationManager.SetGuidelinesDialogFlag(true);
        _game.TapText("Ben");
        _game.Tap("Chat/Button");
        ReadUntil("Hi Ben!", "Answer Ben?");
    }

    [Fact]
    public void Who_opens_the_standings_doesnt_take_friends_for_strangers()
    {
        Begin(MilestoneFeatureNames.Leaderboards);
        var (ben, self) = (_game.NewPlayer("Ben"), Root.UserManager.CurrentUserId);
        _game.Backend.Do(call =>
        {
            var week = GameDay.WeekOf(call.Now).ToUnixTimeSeconds();
            foreach (var (player, points) in new[] { (ben, 70), (self, 20) })
                call.Data.Run($"insert into week_points values ({player.Value}, {week}, 1, {points}, {call.Unix})");
        });

        SlowLine.Steady = 0.5;
        _game.Open();
        _game.Until(() => _game.Stage.CanTap("StandingsHomeTab"));
        Root.LeaderboardsUIManager.Model.HasSeenFTUE = true;
        _game.Stage.Tap("StandingsHomeTab");
        ReadUntil("Ben", "Another player");

        const string HisGames = "PlayerCard_01/Values/ComparedValue_01/Theirs";
        _game.Settle();
        _game.TapText("Ben");
        _game.Until(() => _game.Stage.Has(HisGames));
        Assert.Equal("", _game.Stage.Text(HisGames));
        _game.Until(() => _game.Stage.Text(HisGames) == "–");
    }

    /// <summary>It stands below the edge of the list, and a copy of it at the edge.</summary>
    [Fact]
    public void The_prize_of_his_own_place_is_explained_once_and_where_he_sees_it()
    {
        _game.Device = Device.ShortPhone375;
        Begin(MilestoneFeatureNames.Leaderboards);
        var self = Root.UserManager.CurrentUserId;
        HqxId[] others = [.. "ABCDEFG".Select(name => _game.NewPlayer($"Player {name}"))];
        _game.Backend.Do(call =>
        {
            var week = GameDay.WeekOf(call.Now).ToUnixTimeSeconds();
            foreach (var (player, points) in others.Select(static player => (player, 70)).Append((self, 20)))
                call.Data.Run($"insert into week_points values ({player.Value}, {week}, 1, {points}, {call.Unix})");
        });

        _game.Open();
        _game.Until(() => _game.Stage.CanTap("StandingsHomeTab"));
        Root.LeaderboardsUIManager.Model.HasSeenFTUE = true;
        _game.Stage.Tap("StandingsHomeTab");
        _game.Until(() => _game.Stage.Describe().Split('\n').Any(IsHint));
        _game.Settle();
        Assert.Contains("StickyCell", Assert.Single(_game.Stage.Describe().Split('\n'), IsHint));

        static bool IsHint(string line) => line.Contains("a box is yours", StringComparison.Ordinal);
    }

    [Fact]
    public void No_practice_partner_stands_among_friends_until_it_is_known_that_he_is_one()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _ = Root.DeepLinkManager.HandleLink("?lx_action=create&lx_user_id=1001");
        _game.Until(static () => BoardPlay.IsIdle);
        _game.Settle();

        SlowLine.Steady = 1.5;
        _game.Open();
        _game.Tap("FriendsHomeTab");
        ReadUntil("HAPPY TO PLAY NOW", "All friends");
        for (var tenths = 0; tenths < 50; tenths++)
        {
            _game.Stage.Run(0.1f);
            Assert.False(_game.Stage.HasText("All friends"), $"{tenths} tenths of a second later");
        }
    }

    private void Begin(MilestoneFeatureNames feature)
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        Unlock(feature);
    }

    /// <summary>At the board of their first game.</summary>
    private HqxId BeginWithBen()
    {
        Begin(MilestoneFeatureNames.Chat);
        var ben = _game.NewPlayer("Ben");
        _ = Root.DeepLinkManager.HandleLink($"?lx_action=create&lx_user_id={ben.Value}");
        _game.Until(static () => BoardPlay.IsIdle);
        Root.ConversationManager.SetGuidelinesDialogFlag(true);
        return ben;
    }

    private static float HeightOf(Component item) => StageTouch.CenterOf(item.Object).Y;

    private void Unlock(MilestoneFeatureNames feature)
    {
        Root.FeatureProgressionManager.OverrideUnlockFeature(feature);
        _game.Until(() => Root.FeatureProgressionManager.IsFeatureUnlocked(feature));
    }

    private static string TalkWith(HqxId player) =>
        ConversationUtils.GetConversationId(Root.LoginManager.Pid, Accounts.PidOf(player));

    private void Write(HqxId writer, IEnumerable<string> texts)
    {
        var talk = TalkWith(writer);
        _game
            .Backend.Do(call =>
            {
                foreach (var text in texts)
                    call.Feature<Conversations>().Tell(call, talk, new() { Uid = text }, text, writer);
            })
            .Finish();
    }

    private void ReadUntil(string text, string never) =>
        _game.Until(() =>
        {
            Assert.False(_game.Stage.HasText(never));
            return _game.Stage.HasText(text);
        });
}
