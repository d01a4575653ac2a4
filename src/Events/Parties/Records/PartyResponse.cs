using Lexaloo.Common.Enumerations;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Events;

/// <summary>A match of teams. Everybody plays on a board of their own, and the points of a team are added up.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class PartyResponse
{
    public long Id { get; set; }

    public StringEnum<PartyState> CurrentState { get; set; }

    public StringEnum<PartyCreateType> CreateType { get; set; }

    public PartyWinConditionResponse? WinCondition { get; set; }

    public int MaxPerTeam { get; set; }

    /// <summary>By team, as the results.</summary>
    public Dictionary<long, long>? TeamScores { get; set; }

    /// <summary>Only there when the match is over.</summary>
    public Dictionary<long, PartyStatsTeamResponse>? Results { get; set; }

    public List<PartyTeamResponse>? Participants { get; set; }
}
