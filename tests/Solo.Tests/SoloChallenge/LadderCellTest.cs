using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Solo;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Solo;

public sealed class LadderCellTest : IDisposable
{
    private readonly SoloPlayer _player = new(more: static table => table.Add(static _ => new Highlights()));

    public void Dispose() => _player.Dispose();

    /// <summary>There is one hint at a time.</summary>
    [Fact]
    public void It_can_be_played_though_another_hint_was_there_in_the_place_of_its_own()
    {
        _ = (_player.App.Get<ActiveTooltipManager>(), _player.App.Get<Highlights>());
        Show("First");
        Assert.True(_player.App.Stage.HasText("Tap here for the ladder"));
        Show("Second");
        _player.App.Stage.Tap("First");
        _player.App.Run(1);
        _player.App.Stage.Tap("Second");
        _player.App.Until(() => _player.Games.ActiveGames.Any());
    }

    [Fact]
    public void It_can_be_played_after_its_place_was_switched_off_below_its_hint()
    {
        _ = (_player.App.Get<ActiveTooltipManager>(), _player.App.Get<Highlights>());
        Show("Row");
        Assert.True(_player.App.Stage.HasText("Tap here for the ladder"));
        var row = _player.App.Stage.Find("Row");
        row.Active = false;
        _player.App.Run(1);
        row.Active = true;
        _player.App.Run(1);
        _player.App.Stage.Tap("Row");
        _player.App.Until(() => _player.Games.ActiveGames.Any());
    }

    private void Show(string name)
    {
        _player.App.Stage.Show("solo/GamesSection", cell =>
        {
            cell.Name = name;
            cell.Get<SoloChallengeGameListCellViewModel>()!
                .Initialize(_player.Sequence, 0, new LadderScreenSamples.Games());
        });
        _player.App.Run(1);
    }

    private sealed class Highlights : IFeatureCarouselManager
    {
        public IReadOnlyList<FeatureCarouselSectionData> VisibleSections => [];

        public CarouselHighlightEvent? TakeHighlight(GamesListSectionType place) =>
            new(FeatureCarouselSection.SoloChallenge, "k3_solo_series_ftue_tooltip_title");
    }
}
