using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Ui;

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
    public void Who_opens_a_talk_isnt_told_that_nothing_was_written()
    {
        Begin(MilestoneFeatureNames.Chat);
        var ben = _game.NewPlayer("Ben");
        _ = Root.DeepLinkManager.HandleLink($"?lx_action=create&lx_user_id={ben.Value}");
        _game.Until(static () => BoardPlay.IsIdle);
        Root.ConversationManager.SetGuidelinesDialogFlag(true);
        Write(ben, Enumerable.Range(1, 120).Select(static number => $"Hello {number}"));
        _game.Settle();

        SlowLine.Steady = 0.5;
        _game.Open();
        _game.TapText("Ben");
        _game.Tap("Chat/Button");
        ReadUntil("Hello 120", "Say hello to Ben!");
        // Who he is stands above the very first message.
        ReadUntil("Hello 115", "playing since 2026");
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
    }

    private void Begin(MilestoneFeatureNames feature)
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        Root.FeatureProgressionManager.OverrideUnlockFeature(feature);
        _game.Until(() => Root.FeatureProgressionManager.IsFeatureUnlocked(feature));
    }

    private void Write(HqxId writer, IEnumerable<string> texts)
    {
        var talk = ConversationUtils.GetConversationId(Root.LoginManager.Pid, Accounts.PidOf(writer))!;
        _game.Backend.Do(call =>
        {
            foreach (var text in texts)
                call.Feature<Conversations>().Tell(call, talk, new() { Uid = text }, text, writer);
        });
    }

    private void ReadUntil(string text, string never) =>
        _game.Until(() =>
        {
            Assert.False(_game.Stage.HasText(never));
            return _game.Stage.HasText(text);
        });
}
