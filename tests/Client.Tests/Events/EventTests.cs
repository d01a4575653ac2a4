using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Simulation.Board;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

internal static class EventTests
{
    /// <summary>A guest comes to the events' tab, as after twenty moves.</summary>
    public static void OpenEvents(this TestGame test)
    {
        test.Open();
        test.Tap("Guest");
        var root = ModelRoot.Instance!;
        test.Until(() => root.FtueFlagManager.FlagDataReady.Value);
        MilestoneFeatureNames[] features =
        [
            MilestoneFeatureNames.DedidAdozav,
            MilestoneFeatureNames.DoziRodo,
            MilestoneFeatureNames.VadevIdeve,
        ];
        foreach (var feature in features)
            root.FeatureProgressionManager.OverrideUnlockFeature(feature);
        test.Until(() => features.All(root.FeatureProgressionManager.IsFeatureUnlocked));
        GameEventBus.Instance.Dispatch(new FeatureMilestoneUpdatedEvent(features));
        test.Tap("EventsHomeTab");
    }

    /// <summary>Enters the tower. Whoever was there before isn't shown around.</summary>
    public static void EnterTower(this TestGame test)
    {
        test.Until(() => ModelRoot.Instance!.UserManager.CurrentUser is not null);
        _ = ModelRoot.Instance!.UserManager.SetAndPersistUserData(UserDataField.DedidAdozavSeenFtue, true);
        test.TapText("Word tower");
        test.Tap("TowerEntry/Play");
    }

    /// <summary>Draws over all words of the word search that is open, and goes on.</summary>
    public static void FindAllWords(this TestGame test)
    {
        test.Until(() => test.Stage.Has("WordSearchLetter_90"));
        test.Settle();
        var board = ModelRoot.Instance!.WordSearchManager.BoardModel!;
        foreach (var word in board.WordsLeftToFind.ToList())
            test.Stage.Drag(NameOf(word.Start), NameOf(word.End));
        test.TapText("Continue");

        string NameOf(Coord cell) => $"WordSearchLetter_{cell.Y * board.Rows[0].Length + cell.X + 1:00}";
    }
}
