using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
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
}
