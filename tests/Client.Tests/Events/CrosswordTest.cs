using Lexaloo.App;
using Lexaloo.Clubs;
using Lexaloo.Events;

namespace Lexaloo.Tests;

public sealed class CrosswordTest : IDisposable
{
    private readonly TestGame _game = new();

    private static CrosswordsManager Crosswords => ModelRoot.Instance!.CrosswordsManager;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_guest_solves_the_crossword_of_the_day_and_finds_it_solved_after_a_restart()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("EventsHomeTab");
        _game.TapText("Crossword");
        _game.TapText("Got it");
        _game.Until(() => _game.Stage.HasText("by Ines Marlow"));
        _game.Tap("Ok");
        _game.Until(() => _game.Stage.Has("Keys"));
        _game.Stage.Run(1);
        foreach (var letter in string.Concat(Crosswords.BoardModel!.AcrossWords.Select(static word => word.Word)))
            _game.Stage.Type($"{letter}");
        _game.TapText("Continue");
        _game.Until(() => _game.Stage.HasText("While you wait") && _game.Stage.HasText("Next crossword"));
        _game.Tap(
            Enumerable
                .Range(1, 9)
                .Select(static place => $"WordSearchAfterTurnCard_0{place}/Act")
                .First(_game.Stage.Has)
        );
        _game.Until(() => _game.Stage.Has("Letters") && !Crosswords.HasSomethingToSend);
        Assert.Contains(ModelRoot.Instance!.GuildsTrophyUIManager.SortedTrophySources, static source =>
            source.Type == TrophySourcesType.TrophySourceCrosswords
        );

        _game.Open();
        _game.Tap("EventsHomeTab");
        _game.Until(() => _game.Stage.HasText("Crossword") && Crosswords.IsCurrentPuzzleComplete);
        Assert.Equal(1, Crosswords.PuzzlesCompleted);
    }
}
