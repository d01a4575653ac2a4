/*
 * Introduces the other player at the top of a talk, with his name and one line about him. That
 * line is put together at each reading from the year he joined and his enabled languages, both
 * translated.
 */
using Lexaloo.Common.Time;

namespace Lexaloo.People;

/// <summary>Who the other one is, above everything that was written.</summary>
public sealed class ChatBioContainerMessageViewModel : ChatMessageViewModelBase<ChatBioMessageUIModel>
{
    public UserModel? OpponentUserModel => MessageModel?.User;

    public string PlayerName => OpponentUserModel?.DisplayName ?? "";

    /// <summary>Since when the player is here, and in which languages he plays.</summary>
    public string About
    {
        get
        {
            var translator = LocUtils.Packages?.Translator;
            var languages = OpponentUserModel
                ?.GetEnabledLocales()
                .Select(locale => translator.T(LocMain.Key(LocUtils.GetLanguageDisplayLocKey(locale))))
                .ToList()
                ?? [];
            // Parts that are missing are null, and OfType drops them, so the separator stands only
            // between two real parts. A creation time of 0 or none leaves out the year; without
            // languages the second part is left out.
            return string.Join(
                " · ",
                new[]
                {
                    OpponentUserModel?.CreatedAtTimestamp is > 0 and var since
                        ? translator.T(LocMain.Key("chat_playing_since"), TimeUtils.Epoch.AddSeconds(since).Year)
                        : null,
                    languages.Count > 0 ? translator.T(LocMain.Key("chat_speaks"), string.Join(", ", languages)) : null,
                }.OfType<string>()
            );
        }
    }
}
