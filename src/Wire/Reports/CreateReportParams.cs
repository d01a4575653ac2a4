using Brisko.Core.Util;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>What a player finds wrong with another, or with a club.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class CreateReportParams
{
    /// <summary>Of a club its leader.</summary>
    public Pid ReportedVrid { get; set; }

    /// <summary>What it is about, as in "conversation".</summary>
    public string? Service { get; set; }

    public string? Reason { get; set; }

    /// <summary>By their ids.</summary>
    public Dictionary<string, string>? Categories { get; set; }

    public string? OffensiveText { get; set; }
    public string? ImageUrl { get; set; }
    public string? ConversationId { get; set; }
    public long MessageId { get; set; }
    public long GuildId { get; set; }
    public string? GuildName { get; set; }
    public string? GuildMotto { get; set; }

    /// <summary>The address of the player's picture.</summary>
    public string? Profile { get; set; }

    public string? ProfileName { get; set; }

    /// <summary>Of who reports, if he wants an answer.</summary>
    public string? Email { get; set; }
}
