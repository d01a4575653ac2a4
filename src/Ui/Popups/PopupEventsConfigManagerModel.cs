/*
 * Keeps the downloaded dictionaries with the addresses they came from, so that
 * PopupEventsConfigManager can skip an unchanged address; an empty dictionary leaves lookups to
 * the rows.
 */
using Lexaloo.App;

namespace Lexaloo.Ui;

/// <summary>What was fetched last.</summary>
public sealed class PopupEventsConfigManagerModel
{
    public Dictionary<string, ProtoPopupTriggerConfig> PopupTriggers { get; set; } = [];

    public Dictionary<string, ProtoPopupContentConfig> PopupContentOverrides { get; set; } = [];

    /// <summary>By the experiment's variable.</summary>
    public Dictionary<string, string> LastFetchedURIs { get; } = [];
}
