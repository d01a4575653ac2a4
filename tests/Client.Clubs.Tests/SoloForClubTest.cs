using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Clubs;

namespace Lexaloo.Tests;

public sealed class SoloForClubTest : IDisposable
{
    private readonly TestGame _game = new();

    private static GameboardUIState? State => GameboardViewModel.LastActiveGameboard?.CurrentState;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_card_among_the_ways_to_trophies_leads_to_a_solo_opponent_and_who_beats_him_sees_them_fly()
    {
        _game.OpenWithClub("Anteaters");
        ModelRoot.Instance!.GuildsLeaderboardUIManager.MarkGuildLeaderboardTrophyMomentFtueSeen();
        _game.Tap("Choices/League");
        _game.Tap("FTUEDialog/Continue");
        // The page shows the ways that are known as it opens.
        _game.Until(static () =>
            ModelRoot.Instance!.GuildsTrophyUIManager.SortedTrophySources.ElementAtOrDefault(5)
                is { Type: TrophySourcesType.TrophySourceSoloChallengeGameDefeatBot }
        );
        _game.Tap("Head/Trophies/Pill");
        _game.Until(() => _game.Stage.Has("TrophySources/Screen"));
        _game.Settle();
        _game.Stage.Drag("TrophySources/Panel", new(0, 700));
        _game.Settle();
        Assert.Equal(
            "For each opponent that you beat on a solo ladder",
            _game.Stage.Text("TrophySource_06/Head/Title")
        );
        _game.Tap("TrophySource_06/Head/Go");
        _game.Until(static () => State == GameboardUIState.Idle);
        while (State == GameboardUIState.Idle)
        {
            BoardPlay.LayWord();
            _game.Tap("Tools/Play");
            _game.Until(static () => State != GameboardUIState.Idle);
            _game.Until(static () => State is GameboardUIState.Idle or GameboardUIState.EndOfGame);
        }
        _game.Until(() => _game.Stage.HasText("You won!"));
        _game.Until(() => _game.Stage.HasText("Opponent beaten") && _game.Stage.HasText("+10"));
    }
}
