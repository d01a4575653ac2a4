using System.Collections;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Record.Plain;

namespace Lexaloo.Client.FirstTable;

/// <summary>Leads from the choice of a game to its end, and on to the next.</summary>
/// <param name="think">Runs the opponent's search; away from the stage's thread, so that nothing stands still.</param>
internal sealed class TableApp(Random random, Func<Func<MoveData>, Task<MoveData>> think)
{
    private readonly PhoneScreen _phone = new();
    private GameChoice _choice = new(Opponent.All[1], GameType.Classic, LocaleCode.EN);

    /// <summary>What games have beyond their usual rules.</summary>
    public GameRecordData? GameData { get; init; }

    public Random Random => random;

    public Task<MoveData> Think(Func<MoveData> search) => think(search);

    public void ChooseGame()
    {
        var screen = _phone.Show("table/NewGame");
        _ = new NewGameScreen(screen, _choice, choice => screen.Place.StartRoutine(Start(choice)));
    }

    public void PlayAgain()
    {
        var match = new Match(Match.Deal(_choice, random.Next(), GameData));
        _ = new GameScreen(_phone, match, _choice.Opponent, this);
    }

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
