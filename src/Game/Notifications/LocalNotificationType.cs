namespace Lexaloo.Game;

/// <summary>What features remind of.</summary>
public static class LocalNotificationType
{
    public static class DailyChallengeNotificationType
    {
        public const string Finish = "finish";
        public const string Reset = "reset";
    }

    public static class SoloChallengeNotificationType
    {
        public const string EnergyRefilled = "energy_refilled";
        public const string FlashAvailable = "flash_solo_challenge_available";
    }

    public static class WOTDNotificationType
    {
        public const string TodaysWord = "todays_word";
    }
}
