namespace Lexaloo.Game;

public interface IPlayerSafetyManager
{
    bool GlobalChatSwitchEnabled { get; }
}
