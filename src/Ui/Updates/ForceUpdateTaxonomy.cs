using Lexaloo.App;

namespace Lexaloo.Ui;

/// <summary>What is counted of the question for an update.</summary>
internal static class ForceUpdateTaxonomy
{
    /// <param name="action">"view", "click" or "dismiss".</param>
    public static void Track(string action, bool isSoftUpdate) =>
        Counters.Count(
            "flows",
            "force_update",
            isSoftUpdate ? "soft_prompt" : "hard_prompt",
            action,
            ModelRoot.Instance?.Plenk.Get<AppInfo>().BuildVersion
        );
}
