using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Solo;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

public sealed class GuestGameTest : IDisposable
{
    // In a week in which somebody comes.
    private readonly TestGame _game = new(time: new DateTimeOffset(2026, 3, 10, 12, 0, 0, TimeSpan.Zero));

    private static ModelRoot Root => ModelRoot.Instance!;

    private static CelebrityPracticePartnersManager Guests => Root.CelebrityPracticePartnersManager;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Who_beats_a_guest_three_times_wears_his_frame_and_another_one_comes_with_the_next_visit()
    {
        MeetGuest();
        GiveUp();
        GiveUp();
        _game.Until(() => Guests.NumVictories == 2);
        // Otherwise he would take his time to invite the player again.
        _game.Open();
        AcceptInvitation();
        var last = Guests.ActiveGame!;
        while (_game.PlayWord(last) is not null) { }
        Assert.True(last.IsLocalPlayerWinner);
        _game.Skip("Result");
        _game.Tap("Prize");
        _game.Tap("PutOn");
        var (guest, frame) = (Guests.CelebribotHqxId, Guests.RewardProductId);
        _game.Until(() => IsWearing(frame));
        _game.Open();
        _game.Until(() => IsWearing(frame) && _game.Stage.Has("NewGame"));

        GiveUp();
        _game.Until(() => Guests.NumVictories == 4);
        Assert.False(Guests.CanDisplayRewards);

        _game.Close();
        _game.Clock.Jump(TimeSpan.FromDays(9));
        _game.Open();
        _game.UntilHome();
        using (new RecordedLog())
        {
            _ = Root.GameUIManager.StartCreateGameFlow(guest, GameCreateType.Rematch);
            _game.Until(() => _game.Stage.HasText("This visit is over. The next guest comes soon."));
        }

        _game.Close();
        _game.Clock.Jump(TimeSpan.FromDays(33));
        _game.Open();
        _game.Until(() => IsWearing(frame) && Guests is { ShouldShowCelebribotEvent: true, ActiveGame: not null });
        Assert.Equal((guest, 0), (Guests.CelebribotHqxId, Guests.NumVictories));
        Assert.NotEqual(frame, Guests.RewardProductId);
    }

    [Fact]
    public void Who_had_a_game_with_a_guest_who_has_left_reads_that_it_counts_as_won()
    {
        MeetGuest();
        AcceptInvitation();
        var game = Guests.ActiveGame!;
        _game.PlayWord(game);
        _game.AwaitTurn(game);
        var (player, guest) = (Root.UserManager.CurrentUserId, game.Opponent!.Name);
        _game.Close();
        _game.Clock.Jump(TimeSpan.FromDays(7));
        _game.Open();
        _game.UntilHome();
        _game.Until(static () =>
            Root.InboxScreenUIManager.SortedMessages.Any(static one => one.Id.StartsWith("timed_out_"))
        );
        Root.InboxScreenUIManager.ShowInboxScreen();
        _game.Until(() => _game.Stage.HasText($"{guest}’s visit is over"));

        // What was laid in time may arrive until then.
        _game.Close();
        _game.Clock.Jump(TimeSpan.FromDays(9));
        _game.Open();
        _game.UntilHome();
        long? outcome = null;
        _game.Backend.Do(call =>
            outcome = call.Data.Number(
                $"select outcome from results where player = {player.Value} and game = {game.Id}"
            )
        );
        Assert.Equal(1, outcome);
    }

    /// <summary>Until then the guest passes for a person.</summary>
    [Fact]
    public void A_guest_asks_also_whoever_does_not_know_yet_which_players_are_guests()
    {
        MeetGuest();
        GiveUp();
        _game.FirstCut = static address =>
        {
            SlowLine.Steady = address.Contains("/config", StringComparison.Ordinal) ? 8 : 0.05;
            return Cut.None;
        };
        _game.Open();
        AcceptInvitation();
    }

    private static bool IsWearing(string frame) =>
        ModelRoot.Instance?.UserManager.CurrentUser?.Profile?.ProfileFrameId == frame;

    private void MeetGuest()
    {
        _game.Open();
        _game.Tap("Guest");
        // What a new player lacks is noted first, and would keep the guest away.
        _game.Until(static () =>
            Root.FtueFlagManager.GetFeatureFlagState(MilestoneFeatureNames.FriendlyFaceOff) is not null
            && Root.ExvoManager.CurrentState.Value == ExvoManager.State.NetworkDataAvailable
        );
        // As after five moves.
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.FriendlyFaceOff);
        _game.Until(static () =>
            Root.FeatureProgressionManager.IsFeatureUnlocked(MilestoneFeatureNames.FriendlyFaceOff)
        );
        GameEventBus.Instance.Dispatch(new FeatureMilestoneUpdatedEvent([MilestoneFeatureNames.FriendlyFaceOff]));
        _game.Until(static () => Guests.ActiveGame is not null);
    }

    private void AcceptInvitation()
    {
        // Before the guest has invited him, the player would ask for the game himself.
        _game.Until(static () => ModelRoot.Instance is not null && Guests.ActiveGame is not null);
        _game.Tap("GuestGameCell/Face/Play");
        _game.Until(() => _game.Stage.Has("StartOfGame/Accept"));
        _game.Stage.Run(1);
        _game.Tap("StartOfGame/Accept");
        _game.Until(() => GameboardViewModel.LastActiveGameboard?.CurrentState == GameboardUIState.Idle);
    }

    /// <summary>The guest does, in the game that he has with the player or in a new one.</summary>
    private void GiveUp()
    {
        _game.Until(() => Guests.ActiveCelebribot is not null);
        var asked = Guests.CreateGame(GameCreateType.Rematch, "test");
        _game.Until(() => asked.IsCompleted);
        var game = asked.Result!;
        _game.Backend.Do(call =>
        {
            var stored = call.Feature<GameStore>().Find(call, game.Id!.Value)!;
            call.Feature<GameBook>().GiveUp(call, stored, Guests.CelebribotHqxId);
        });
        _ = Root.GamesManager.FetchGames(GamePollSubType.PullToRefresh, forceRefresh: true);
        _game.Until(() => game.IsGameOver);
    }
}
