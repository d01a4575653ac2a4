using Lexaloo.App;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Time;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.People;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

public sealed class ChangedLanguageTest : IDisposable
{
    private readonly TestGame _game = new();

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void All_puzzles_follow_at_once_when_the_player_plays_another_language()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        Await(LocaleCode.EN);
        var english = Root.WordSearchManager.BoardModel!;
        Root.WordSearchManager.SaveFoundWord(english.WordsLeftToFind.First());

        Choose(LocaleCode.DE);
        Await(LocaleCode.DE);
        _game.Until(() => Root.WordSearchManager.BoardModel is { WordsFound.Count: 0 });
        Assert.Equal(english.Id, Root.WordSearchManager.BoardModel!.Id);
        Assert.DoesNotContain(english.WordsToFind[0], Root.WordSearchManager.BoardModel!.WordsToFind);

        Choose(LocaleCode.EN);
        Await(LocaleCode.EN);
        _game.Until(() => Root.WordSearchManager.BoardModel!.WordsToFind.SequenceEqual(english.WordsToFind));
    }

    [Fact]
    public void What_was_told_or_planned_before_is_in_the_language_that_the_game_speaks_now()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.Until(() => Reminders.Count > 0 && LadderName is not null);
        var (reminders, ladder) = (Reminders, LadderName);
        Root.DialogManager.SpawnDialogWithData<SettingsEditLanguagesScreenViewModel>();
        _game.TapText("Deutsch");
        _game.Until(() => LadderName != ladder);
        Assert.NotEmpty(Reminders);
        Assert.Equal([], reminders.Intersect(Reminders));
    }

    private static string? LadderName =>
        Root.ChallengesManager.GetEarliestActiveChallenge(ChallengeType.SoloSeriesSequence)?.Name;

    /// <summary>Those that the player won't hear at once.</summary>
    private static List<string?> Reminders =>
        [
            .. Root
                .LocalNotificationManager.Model.Reminders.Where(static reminder =>
                    reminder.Date > TimeUtils.ServerUnix() + TimeUtils.HourInSeconds
                )
                .Select(static reminder => reminder.Text.Message),
        ];

    private void Choose(LocaleCode language)
    {
        Root.DialogManager.SpawnDialogWithData<SettingsEditLanguagesScreenViewModel>();
        var cell =
            $"SettingsEditLanguageCell_0{SettingsManager.OrderedSupportedLocales.ToList().IndexOf(language) + 1}";
        if (!Root.SettingsManager.GetIsLocaleEnabled(language))
            _game.Tap($"{cell}/Text");
        _game.Tap($"{cell}/SetDefault");
        _game.Back();
        _game.UntilHome();
    }

    /// <summary>Only English has crosswords.</summary>
    private void Await(LocaleCode language) =>
        _game.Until(() =>
            Root.WordSearchManager.BoardModel is not null
            && Root.DailyChallengeManager.NextGame?.GameModel.Language == language
            && Root.WordWheelManager.Puzzles is [{ Locale: var wheel }, ..]
            && wheel == language.GetLanguageName()
            && Root.CrosswordsManager.IsActiveAndReady == (language == LocaleCode.EN)
        );
}
