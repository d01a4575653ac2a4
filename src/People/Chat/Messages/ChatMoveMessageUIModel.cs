/*
 * Shows a played word with its points, sorted among the messages by its time.
 */
namespace Lexaloo.People;

/// <param name="User">Whose move it was.</param>
public sealed record ChatMoveMessageUIModel(UserModel User, string Word, int Points, double At) : ChatUIModelBase
{
    public override ChatPrefabMessageType MessageType => ChatPrefabMessageType.Move;

    public override double? Time => At;
}
