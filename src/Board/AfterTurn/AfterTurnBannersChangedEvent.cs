namespace Lexaloo.Board;

public sealed class AfterTurnBannersChangedEvent : SingletonEvent<AfterTurnBannersChangedEvent>;
