using System.Globalization;
using Lexaloo.Common.Time;
using static Lexaloo.App.Counters;

namespace Lexaloo.People;

/// <summary>What is counted of the question for a player's age.</summary>
public static class AgeGateTaxonomy
{
    private const string Blocked = "compliance_age_gate_blocked";

    private static string? Variant => ModelRoot.Instance?.Find<AgeGateManager>()?.ExvoVariant;

    public static void TrackDialogView() => Count("compliance_age_gate_view", "view", "hard", "range", Variant);

    /// <summary>Tells between which days somebody of that age was born, and nothing more exact.</summary>
    public static void TrackDialogSubmit(bool passed, AgeRange range)
    {
        var today = TimeUtils.ServerDateTime();
        var value = passed ? 1 : 0;
        Count("compliance_age_gate_submit", "submit", "hard", "range", Variant, value: value);
        Count(
            "compliance_age_gate_profile",
            null,
            range.High == int.MaxValue ? "" : Format(today.AddYears(-range.High).AddDays(-1)),
            Format(today.AddYears(-range.Low)),
            value: value
        );

        static string Format(DateTime date) => date.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
    }

    public static void TrackDeniedDialogView(string timeLeft) => Count(Blocked, "view", null, timeLeft);

    /// <param name="what">"support", "update_age", "delete", "tos" or "privacy".</param>
    public static void TrackDeniedDialogClick(string what) => Count(Blocked, "click", what);
}
