using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Localisation;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>What of a game's data its creator says. All else is the mode's, or comes with the moves.</summary>
internal static class CreationData
{
    private const int LongestPlaybackSeconds = 86_400;

    public static GameDataModel Of(GameDataModel sent) =>
        new()
        {
            GameLang = sent.GameLang.IsValid ? sent.GameLang : new StringEnum<LocaleCode>(LocaleCode.EN),
            OpenPracticePartner = sent.OpenPracticePartner,
            PracticePartner = sent.PracticePartner,
            PracticePartnerFH = sent.PracticePartnerFH,
            MaxPracticePartnerGames = sent.MaxPracticePartnerGames,
            IgnorePracticePartnerInviteLimit = sent.IgnorePracticePartnerInviteLimit,
            PracticePartnerAutostartContentIdentifier = sent.PracticePartnerAutostartContentIdentifier,
            PlaybackSeconds = sent.PlaybackSeconds is { } pause ? Math.Clamp(pause, 0, LongestPlaybackSeconds) : null,
            ImmediatePlayback = sent.ImmediatePlayback,
            SuppressGameboardNotificationDialogs = sent.SuppressGameboardNotificationDialogs,
            IsOnboarding = sent.IsOnboarding,
            BotConfig = sent.BotConfig is { ClientAuthoritative: { } isMovedByClient }
                ? new GameDataBotConfig { ClientAuthoritative = isMovedByClient }
                : null,
        };
}
