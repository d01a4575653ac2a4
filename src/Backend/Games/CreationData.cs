using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Localisation;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>What of a game's data its creator says. All else is the mode's, or comes with the moves.</summary>
internal static class CreationData
{
    private const int LongestPlaybackSeconds = 86_400;
    private const int LongestText = 100;

    /// <summary>The other player gets it with each list of his games.</summary>
    public static bool IsShort(string? text) => !(text?.Length > LongestText);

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
        };
}
