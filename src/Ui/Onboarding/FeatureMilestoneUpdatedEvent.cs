using Brisko.EventBus.Interfaces;
using Lexaloo.Game;

namespace Lexaloo.Ui;

/// <summary>The player has got something new.</summary>
public sealed record FeatureMilestoneUpdatedEvent(IReadOnlyList<MilestoneFeatureNames> UnlockedFeatureNames) : IEvent;
