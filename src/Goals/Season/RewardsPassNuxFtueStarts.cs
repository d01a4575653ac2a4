namespace Lexaloo.Goals;

/// <summary>The season's card points at itself, or no longer does.</summary>
public sealed class RewardsPassNuxFtueStarts(bool triggerFtueFlow) : IEvent
{
    public bool TriggerFtueFlow => triggerFtueFlow;

    /// <summary>Whether the card is in sight; it says so.</summary>
    public bool IsShown { get; set; }
}
