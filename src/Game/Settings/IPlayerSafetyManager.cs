/*
 * Answers whether chat is on, overall and with one opponent.
 */
namespace Lexaloo.Game;

public interface IPlayerSafetyManager
{
    bool ChatEnabled { get; }

    bool GlobalChatSwitchEnabled { get; }

    bool IsChatRestrictedForOpponent(UserModel opponent);
}
