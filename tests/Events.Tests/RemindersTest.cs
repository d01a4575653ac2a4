using Lexaloo.Board;
using Lexaloo.Clubs;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>Whoever has solved a puzzle is reminded of the next ones, also after a log-out.</summary>
public sealed class RemindersTest : IDisposable
{
    private readonly TestApp _app = new(static table =>
        table
            .AddAllBelowFeatures()
            .AddFeaturesBeside<GameUIManager>()
            .AddFeaturesBeside<StoreUIManager>()
            .AddFeaturesBeside<GuildsManager>()
            .AddFeaturesBeside<WordWheelManager>()
    );

    private WordWheelManager Wheel => _app.Get<WordWheelManager>();

    private WordSearchManager Search => _app.Get<WordSearchManager>();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Those_of_word_wheel_and_word_search_come_again_with_the_player()
    {
        // Monday noon, when the wheels of the week are there.
        _app.Skip(TimeSpan.FromDays(4.5));
        _ = new SceneObject("DialogRoot", box: false);
        _ = (_app.Get<WordWheelUIManager>(), _app.Get<WordSearchUIManager>(), _app.Get<EconomyManager>());
        _ = _app.Get<ExternalAssetManager>();
        _app.Play();
        SolveWheel();
        foreach (var word in Search.BoardModel!.WordsLeftToFind.ToList())
            Search.SaveFoundWord(word);
        _ = _app.Get<WordSearchUIManager>().ShowEndOfGameFlow();
        _app.Until(() => !Search.HasSomethingToSend);
        Assert.Equal((2, 7), Count());

        _app.Wait(_app.Get<LoginManager>().Logout());
        _app.Run(2);
        Assert.Equal((0, 0), Count());
        _app.Wait(_app.Get<LoginManager>().LoginAsGuest());
        _app.Until(() => Count() == (2, 7));
    }

    private (int Wheel, int Search) Count()
    {
        var reminders = _app.Get<LocalNotificationManager>().Model.Reminders;
        return (
            reminders.Count(static one => one.Identifier.Feature == LocalNotificationFeature.CasualGame),
            reminders.Count(static one => one.Identifier.Feature == LocalNotificationFeature.WordSearch)
        );
    }

    private void SolveWheel()
    {
        _app.Until(() => Wheel.FirstPlayable is not null && Search.BoardModel is not null);
        var puzzle = Wheel.FirstPlayable!;
        Assert.True(_app.Wait(Wheel.PrepareWords(puzzle)));
        foreach (var word in puzzle.Board!.WordObjs)
            Wheel.Play(puzzle, (string)word[0]!);
        _app.Until(() => !Wheel.HasSomethingToSend && Wheel.NumComplete == 1);
    }
}
