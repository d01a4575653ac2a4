using System.Collections;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Record.Plain;

namespace Lexaloo.Client.FirstTable;

/// <summary>Leads from the choice of a game to its end, and on to the next.</summary>
/// <param name="random">Shuffles the player's rack.</param>
/// <param name="deal">Makes the record of a new game.</param>
/// <param name="think">Runs the opponent's search; away from the stage's thread, so that nothing stands still.</param>
internal sealed class TableApp(
    Random random,
    Func<GameChoice, GameRecord> deal,
    Func<Func<MoveData>, Task<MoveData>> think
)
{
    private readonly PhoneScreen _phone = new();
    private GameChoice _choice = new(Opponent.All[1], GameType.Classic, LocaleCode.EN);

    public void ChooseGame() => NewGameScreen.Open(_phone, _choice, Start);

    private void PlayAgain() =>
        new GameScreen(_phone, new Match(deal(_choice), _choice.Opponent), random, think)
        {
            PlayAgain = PlayAgain,
            ChooseGame = ChooseGame,
        }.Begin();

    private IEnumerator Start(GameChoice choice)
    {
        _choice = choice;
        var words = WordLists.Load(choice);
        yield return words;
        if (words.Result)
            PlayAgain();
        else
            _phone.Say("The words of this language can't be read");
    }
}
