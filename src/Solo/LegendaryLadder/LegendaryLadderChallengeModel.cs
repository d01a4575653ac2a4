/*
 * Holds an event's levels, its config and the player's run; a response without run data leaves the
 * known run in place.
 */
using Newtonsoft.Json;

namespace Lexaloo.Solo;

/// <summary>An event on the ladder, with the player's run.</summary>
public sealed class LegendaryLadderChallengeModel : ChallengeModel
{
    private LegendaryLadderChallengeConfigData? _config;

    /// <summary>None before the back end has told.</summary>
    public LegendaryLadderUserGoalData? LegendaryLadderUserGoalData { get; set; }

    /// <summary>The easiest first.</summary>
    [JsonIgnore]
    public IReadOnlyList<LegendaryLadderChallengeGoalModel> Levels =>
        [.. Progress?.OfType<LegendaryLadderChallengeGoalModel>() ?? []];

    /// <summary>
    /// A null result isn't kept, so the next call asks again.
    /// </summary>
    public LegendaryLadderChallengeConfigData? GetChallengeConfigData() =>
        _config ??= GetChallengeConfigData<LegendaryLadderChallengeConfigData>();

    /// <summary>
    /// Levels filters by this type, so a plain goal model would drop out there.
    /// </summary>
    public override ChallengeGoalModel GetChallengeGoalModel() => new LegendaryLadderChallengeGoalModel();

    public override void Update(ChallengeResponse response)
    {
        // Otherwise the getter would go on returning the config from before the update.
        _config = null;
        base.Update(response);
        LegendaryLadderUserGoalData = response.LegendaryLadderData ?? LegendaryLadderUserGoalData;
    }
}
