namespace Lexaloo.People;

/// <param name="TriggerSource">What opened the card, for what is counted.</param>
/// <param name="Accept">Accepts the game to which the player was invited; none where a game would be a new one.</param>
public sealed record PlayerCardModel(UserModel UserModel, string TriggerSource, Action? Accept = null);
