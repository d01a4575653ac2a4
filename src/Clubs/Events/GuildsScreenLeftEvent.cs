namespace Lexaloo.Clubs;

public sealed class GuildsScreenLeftEvent : SingletonEvent<GuildsScreenLeftEvent>;
