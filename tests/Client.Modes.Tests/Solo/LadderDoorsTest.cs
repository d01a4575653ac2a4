using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Home;
using Lexaloo.Solo;

namespace Lexaloo.Tests;

/// <summary>Players are led to the ladder from where they are.</summary>
public sealed class LadderDoorsTest : IDisposable
{
    // A Tuesday with a ladder. After a turn there is room for it beside the day's crossword.
    private readonly TestGame _game = new(
        TestContent.With(("lxo3_atux", "pve_section_length", "4")),
        new DateTimeOffset(2026, 3, 17, 12, 0, 0, TimeSpan.Zero)
    );

    public LadderDoorsTest()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.Has("NewGame"));
    }

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("LegendaryLadderEventStarting", 0, "7 new opponents are waiting. How far up can you get?")]
    [InlineData("LegendaryLadderEventEndingSoon", 5, "Not much time left to get to the top!")]
    public void A_popup_tells_players_with_some_practice_of_the_ladder(string popup, int daysLater, string text)
    {
        _game.AddEarlierMoves(20, points: 15, "TEA");
        _game.Clock.Jump(TimeSpan.FromDays(daysLater));
        _game.Open();
        _game.CloseGreetings();
        // Other popups would come first.
        ((ProtoDatabase)Root.Plenk.Get<IProtoDatabase>()).Add([
            new ProtoPopupTriggerConfig { Id = "OnEnterGamelist", PopupPriority = [popup] },
        ]);
        _game.Tap("FriendsHomeTab");
        _game.Tap("GamesHomeTab");
        _game.Until(() => _game.Stage.HasText(text));
        _game.Tap("Popup/Screen/Panel/Go");
        _game.Until(() => _game.Stage.Has("LadderCell"));
    }

    [Fact]
    public void Its_row_among_the_games_takes_the_first_tap_until_that_begins_a_run()
    {
        _game.Until(() => Root.LegendaryLadderManager.IsChallengeActive && _game.Stage.Has("LadderGame"));
        Assert.True(TakesTapAtOnce());
        Root.LegendaryLadderUIManager.Remember(static seen => seen.CompletedSinglePanelFtueFlow = true);
        Assert.False(TakesTapAtOnce());

        bool TakesTapAtOnce()
        {
            _game.Tap("FriendsHomeTab");
            _game.Stage.Tap("GamesHomeTab");
            _game.Stage.RunUntil(() => _game.Stage.Has("LadderGame/Play"));
            _game.Stage.Run(0.5f);
            return _game.Stage.CanTap("LadderGame/Play");
        }
    }

    [Fact]
    public void A_message_leads_to_the_ladder()
    {
        _game.Tap("Buttons/BarButton_01");
        _game.Until(() => FindMessage() is not null);
        // Others may come above it, which moves it.
        _game.AwaitAnswers();
        // Its button is a quiet one once the message was seen, and it may come while the player looks.
        _game.Tap(_game.Stage.Has($"{FindMessage()}/Quiet") ? $"{FindMessage()}/Quiet" : $"{FindMessage()}/Main");
        _game.Until(() => _game.Stage.Has("LadderCell"));
    }

    [Fact]
    public void A_message_comes_with_the_ladder_though_the_game_knows_late_that_the_player_has_it()
    {
        _game.ChangeDevice();
        var isLost = false;
        _game.FirstCut = address =>
        {
            if (isLost || !address.Contains("/hqx/ftue", StringComparison.Ordinal))
                return Cut.None;
            isLost = true;
            return Cut.BeforeRequest;
        };
        SlowLine.Steady = 0.05;
        _game.Open();
        _game.Tap("Guest");
        _game.Until(static () => Root.LegendaryLadderManager.IsChallengeActive);
        var known = _game.Clock.GetUtcNow();
        _game.Until(() =>
            Root.InboxManager.GetMessage($"NewLegendaryLadderChallenge{Root.LegendaryLadderManager.ChallengeId}")
                is not null
        );
        Assert.InRange(_game.Clock.GetUtcNow(), known, known.AddSeconds(1));
    }

    [Fact]
    public void A_card_after_a_turn_begins_the_next_game_on_the_ladder()
    {
        _game.Until(() => Root.LegendaryLadderManager.IsChallengeActive);
        Root.LegendaryLadderUIManager.Remember(static seen => seen.CompletedSinglePanelFtueFlow = true);
        var shown = Root.Get<AfterTurnUIManager>().ShowATUXDialog();
        _game.Until(() => shown.IsCompleted);
        // Other features have cards there, too.
        string? card = null;
        _game.Until(() => (card = FindCard()) is not null);
        _game.Tap($"{card}/Act");
        _game.Until(() => _game.Stage.HasText("Take it"));
        Assert.Equal(LadderProgress.GameInProgress, Root.LegendaryLadderManager.GetLadderProgress());

        string? FindCard() =>
            Enumerable
                .Range(1, 9)
                .Select(static number => $"AfterTurnCard_{number:00}")
                .FirstOrDefault(name =>
                    _game.Stage.Has(name)
                    && _game.Stage.Find(name).Get<LegendaryLadderAfterTurnCardViewModel>() is not null
                );
    }

    [Fact]
    public void That_a_run_has_ended_on_another_device_is_known_here_at_once()
    {
        _game.PlayOnLadder();
        _game.Tap("Card1");
        _game.TapText("Take it");
        _game.Until(static () => BoardPlay.IsIdle);
        var (game, player) = (Root.GameboardManager.ActiveGameId.Value!.Value, Root.LoginManager.HqxId);
        _game.Tap("Header/Back");
        _game.Until(() => !_game.Stage.Has("Tools/Play"));
        _game.Until(() => _game.Backend.Switchboard.IsOnline(player));
        _game
            .Backend.Do(call =>
                call.Feature<GameBook>().GiveUp(call, call.Feature<GameStore>().Find(call, game)!, player)
            )
            .Finish();
        _game.Until(() => Root.LegendaryLadderManager.IsRunComplete);
    }

    [Fact]
    public void A_card_among_the_events_names_the_price_and_leads_to_the_ladder()
    {
        _game.Tap("EventsHomeTab");
        _game.Until(() => _game.Stage.Has("LadderEventCard_01/Free"));
        var run = Root.LegendaryLadderManager.UserGoalData!;
        (run.RunIsComplete, run.FreeEntriesRemaining) = (true, 0);
        GameEventBus.Instance.Dispatch(EventCarouselUpdatedEvent.Instance);
        _game.Until(() => _game.Stage.Has("LadderEventCard_01/Price"));
        Assert.Equal("20", _game.Stage.Text("LadderEventCard_01/Price/Count"));
        _game.Tap("LadderEventCard_01");
        _game.Until(() => _game.Stage.Has("LadderCell"));
        Assert.Equal(LegendaryLadderCreateGameSource.EventTab, Root.LegendaryLadderUIManager.CurrentCreateGameSource);
    }

    private string? FindMessage() =>
        Enumerable
            .Range(1, 9)
            .Select(static number => $"InboxMessage_{number:00}")
            .FirstOrDefault(cell =>
                _game.Stage.Has($"{cell}/Title") && _game.Stage.Text($"{cell}/Title") == "Moonlit wood is open"
            );
}
