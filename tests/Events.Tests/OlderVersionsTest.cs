/*
 * Checks that what an older version has left on the device survives the step to this one: puzzles
 * solved without a connection, and help not yet used. Each test brings the models into the old
 * form by hand, restarts the app and waits until everything has been taken over. Begin serves each
 * start and leaves all three kinds of puzzle ready to play.
 */
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Clubs;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

public sealed class OlderVersionsTest : IDisposable
{
    private TestApp _app = new(
        static table =>
            table
                .AddAllBelowFeatures()
                .AddFeaturesBeside<GameUIManager>()
                .AddFeaturesBeside<StoreUIManager>()
                .AddFeaturesBeside<GuildsManager>()
                .AddFeaturesBeside<WordWheelManager>()
                .AddFeaturesBeside<CrosswordsManager>()
                .AddThemes(),
        content: TestContent.DailyWordSearch
    );

    /// <summary>
    /// Looked up anew at each use, because _app changes with a restart and a kept manager would
    /// belong to the app before.
    /// </summary>
    private CrosswordsManager Crosswords => _app.Get<CrosswordsManager>();

    private WordSearchManager Search => _app.Get<WordSearchManager>();

    private WordWheelManager Wheels => _app.Get<WordWheelManager>();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void What_an_older_version_has_solved_without_a_connection_counts()
    {
        Begin();
        _app.Answers.Lost = static _ => Loss.Request;
        var wheel = Wheels.FirstPlayable!;
        foreach (var word in wheel.Board!.WordObjs)
            Wheels.Play(wheel, (string)word[0]!);
        // The copy lets the loop go on while found words leave the list.
        foreach (var word in Search.BoardModel!.WordsLeftToFind.ToList())
            Search.SaveFoundWord(word);
        _app.Run(seconds: 1);
        // The errands waiting to be sent are thrown away, so that after the restart the sending
        // has to come from the older fields set below.
        _app.Get<Outbox>().Model.Errands.Clear();
        Wheels.Model.HasUnsentMoves = true;
        Assert.True(Wheels.TakeFirstSight(WordWheelFlags.SeenBonusDialog));
        Search.Model.UnsentPuzzleId = Search.BoardModel.Id;
        Search.MarkFtueInfoDialogSeen();
        Crosswords.Change(static model => model.Unsent = new(model.CurrentGame!.PuzzleId, Seconds: 1));
        _app.Run(seconds: 6);

        _app = _app.Restart();
        Begin();
        _app.Until(() => Crosswords.PuzzlesCompleted == 1 && Search.Model.NumPuzzlesComplete == 1);
        _app.Until(() => !_app.Get<Outbox>().HasSomethingToSend);
        _app.Backend.Do(static call =>
            Assert.Equal(1, call.Data.Number($"select count(*) from word_wheels where is_complete"))
        );
    }

    [Fact]
    public void Help_that_an_older_version_has_left_over_is_there_and_comes_once()
    {
        Begin();
        Wheels.Model.HintsLeft = 1;
        Search.Model.HintsLeft = 2;
        Crosswords.Model.HelpLeft.Add(CrosswordsUIManager.RevealWord);
        _app.Get<GamesManager>().Model.HelpedBoards[5] = new(0, Clue: 1, null, null, null);
        // The models were written to directly, so they are saved by hand before the restart reads
        // them.
        foreach (var manager in new InjectableBase[] { Wheels, Search, Crosswords, _app.Get<GamesManager>() })
            LocalStorageService.Instance.SaveNow(manager.Name);
        _app.Run(seconds: 1);

        // The second start shows that nothing is added again: the search hints would then stand at
        // 4 instead of 2.
        for (var starts = 1; starts <= 2; starts++)
        {
            _app = _app.Restart();
            Begin();
            _app.Until(() => CountHelpLeft() == (1, 2, 1, 1));
            _app.Run(seconds: 10);
            // Looks again after ten seconds, since help added late would slip past the wait above.
            Assert.Equal((1, 2, 1, 1), CountHelpLeft());
        }
    }

    private (int, int, int, int) CountHelpLeft() =>
        (
            Wheels.HintsLeft,
            Search.HintsLeft,
            Crosswords.CountHelpLeft(CrosswordsUIManager.RevealWord),
            _app.Get<RemoteStorageManager>().Facade<RemoteStorageModel.Helpers>().Model.Boards.Count
        );

    private void Begin()
    {
        _ = (Crosswords, Search, Wheels, _app.Get<EconomyManager>(), _app.Get<ExternalAssetManager>());
        _app.Play();
        _app.Until(() =>
            Crosswords.IsActiveAndReady && Search.BoardModel is not null && Wheels.FirstPlayable is not null
        );
        // Being active is not enough: the tests solve the puzzles, and need their contents before
        // the connection goes.
        Assert.True(_app.Wait(Crosswords.FetchCurrentPuzzleDefinitionAsync()));
        Assert.True(_app.Wait(Wheels.PrepareWords(Wheels.Puzzles[0])));
    }
}
