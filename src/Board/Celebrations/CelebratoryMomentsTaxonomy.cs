using static Lexaloo.App.CelebrationType;

namespace Lexaloo.Board;

/// <summary>Counts which celebrations players see.</summary>
public static class CelebratoryMomentsTaxonomy
{
    public static void LogMoment(ProtoCelebratoryMoments record, bool isDailyChallenge) =>
        Counters.Count(
            "flows",
            "gameboard",
            "celebratory_moments",
            "viewed",
            NameOf(record.CelebrationType),
            isDailyChallenge ? "daily_challenge" : ""
        );

    private static string NameOf(CelebrationType type) =>
        type switch
        {
            Point20 => "20pt",
            Point30 => "30pt",
            Point50 => "50pt",
            Point75 => "75pt",
            Point100 => "100pt",
            Tiles7 => "7tiles",
            LeadChange => "lead_change",
            BonusCombo => "bonus_combo",
            WordCombo => "word_combo",
            FirstMove => "first_move",
            DailyChallengeHighestScoringMove => "highest_score",
            DailyChallengePoint10 => "10pt",
            GreatJob => "great_job",
            _ => "",
        };
}
