using System.Globalization;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Text;
using Lexaloo.Common.Time;
using Lexaloo.Wire;

namespace Lexaloo.Game;

public static class UserExtensions
{
    private const int LapsedThresholdWeeks = 2;
    private const UserGroup Friendly =
        UserGroup.CurrentOpponents | UserGroup.RecentOpponents | UserGroup.FacebookFriends;

    extension(UserModel user)
    {
        public bool IsSoloChallengeBot => user.HqxId == user.Flavor.SoloSeriesBotUserId && !user.HqxId.IsEmpty();

        public bool IsPracticeModeBot => user.HqxId == user.Flavor.PracticeModeBotId && !user.HqxId.IsEmpty();

        public bool IsPracticePartnerBot => user.Flavor.PracticePartnerBotIds.Contains(user.HqxId);

        public bool IsOpenPracticePartnerBot => user.Flavor.OpenPracticePartnerBotIds.Contains(user.HqxId);

        /// <summary>A computer player among the others, who carries a mark wherever he shows.</summary>
        public bool IsPartner => user.IsPracticePartnerBot || user.IsOpenPracticePartnerBot;

        public bool IsCelebribot => user.Flavor.CelebribotIds.Contains(user.HqxId);

        public bool IsBot =>
            user.IsSoloChallengeBot
            || user.IsPracticeModeBot
            || user.IsPracticePartnerBot
            || user.IsOpenPracticePartnerBot
            || user.IsCelebribot
            || user.Flavor.BotIds.Contains(user.HqxId);

        public bool IsCurrentOpponent => user.IsInGroup(UserGroup.CurrentOpponents);

        public bool IsNewOpponent => !user.IsBot && !user.IsInGroup(UserGroup.RecentOpponents);

        public bool IsHumanFriend =>
            !user.IsInGroup(UserGroup.BlockedUser)
            && (user.UserGroups & Friendly) != 0
            && !user.IsCurrentUser
            && !user.IsBot;

        public bool IsNew => IsRecent(user.CreatedAtTimestamp);

        public bool IsReactivated => IsRecent(user.ReactivatedTimestamp);

        public string FirstInitial => StringInfo.GetNextTextElement(user.DisplayName);

        public string FirstName => user.Profile?.FirstName is { Length: > 0 } name ? name : user.DisplayName;

        /// <summary>By any part of the name that shows. A friend's last name is known, though only its beginning shows.</summary>
        public bool IsNamed(string text) =>
            VisibleText.Holds(user.IsHumanFriend ? user.FullName : user.DisplayName, text)
            || VisibleText.Holds(user.Name ?? "", text);

        public bool HasImageUrl => !string.IsNullOrEmpty(user.Profile?.Image);

        /// <summary>And not only one that the game gives to everybody.</summary>
        public bool HasPhoto =>
            user.Profile?.Image is { Length: > 0 } image && !image.Contains($"/{Profile.Portraits}");

        /// <summary>By which others find the player. Nothing where it says no more than <see cref="UserModel.DisplayName"/>.</summary>
        public string Handle => user.Name is { Length: > 0 } name && name != user.DisplayName ? $"@{name}" : "";

        /// <param name="size">In pixels.</param>
        public Uri? GetImageUrl(int size) =>
            user.Profile?.Image is { Length: > 0 } image ? ProfileUtils.GetProfilePicUrl(image, size) : null;

        /// <summary>The language in which others ask the player for a game.</summary>
        public LocaleCode DefaultLocale() => WithoutDialect(user.Locale.Value);

        public IEnumerable<LocaleCode> GetEnabledLocales() =>
            user.EnabledLocales.EnumerateValidEntries().Select(WithoutDialect).Distinct();

        /// <summary>All in which the player may be asked, the first of them <see cref="DefaultLocale"/>.</summary>
        public IEnumerable<LocaleCode> PlayedLocales =>
            user.GetEnabledLocales()
                .Prepend(user.DefaultLocale())
                .Where(static locale => locale != LocaleCode.Invalid)
                .Distinct();

        public bool Plays(LocaleCode language) => user.PlayedLocales.Contains(WithoutDialect(language));

        /// <summary>Whether he has to be told that a game is in this language: it could be another one, as that of all texts.</summary>
        public bool CouldMistake(LocaleCode language) =>
            user.PlayedLocales.Append(LocUtils.GetCurrentLocaleCode()).Any(own => own != WithoutDialect(language));

        /// <summary>Computer players play in any.</summary>
        public bool SharesLanguageWith(UserModel opponent) =>
            opponent.IsBot || user.PlayedLocales.Intersect(opponent.PlayedLocales).Any();

        /// <summary>In what a game with somebody begins whom nobody can ask now: what both play, or else what he does.</summary>
        /// <returns>None for the player's own.</returns>
        public LocaleCode? FindLanguageWith(UserModel opponent) =>
            opponent.IsBot
                ? null
                : user
                    .PlayedLocales.Intersect(opponent.PlayedLocales)
                    .Concat(opponent.PlayedLocales)
                    .Cast<LocaleCode?>()
                    .FirstOrDefault();
    }

    private static bool IsRecent(long? timestamp) =>
        timestamp > 0 && (TimeUtils.ServerUnix() - timestamp) / TimeUtils.WeekInSeconds < LapsedThresholdWeeks;

    // The British play by their own list of words, with whoever speaks English.
    private static LocaleCode WithoutDialect(LocaleCode locale) => locale == LocaleCode.GB ? LocaleCode.EN : locale;
}
