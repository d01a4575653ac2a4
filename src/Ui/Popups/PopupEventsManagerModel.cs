namespace Lexaloo.Ui;

/// <summary>What has shown already.</summary>
public sealed class PopupEventsManagerModel
{
    /// <summary>When each moment last brought a popup, in milliseconds.</summary>
    public Dictionary<string, long> LastTriggerTime { get; } = [];

    public Dictionary<string, PopupShownData> ShownPopup { get; } = [];

    /// <summary>How many popups there were so far.</summary>
    public long PopupOrder { get; set; }
}
