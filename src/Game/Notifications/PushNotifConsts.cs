namespace Lexaloo.Game;

public static class PushNotifConsts
{
    /// <summary>What a push is about. A key may go on after these words.</summary>
    public static class QTrackKey
    {
        public const string Nudge = "nudge";
        public const string YourTurn = "your_turn";
        public const string FastModeGame = "fast_mode_game";
        public const string EOG = "eog_pn";
        public const string ChatSend = "chat_send";
        public const string AutoNudge = "auto_nudge";
        public const string AutoResign = "auto_resign";
        public const string AutoResignFromQATool = "autoresign";
        public const string WelcomeWagon = "welcome_wagon";
        public const string LapserWagon = "lapser_wagon";
        public const string CurrleWagon = "currle_wagon";
        public const string TypGuilds = "clubs";
    }
}
