namespace Lexaloo.Clubs;

/// <param name="Trophies">Of this week. None where nobody knows.</param>
public sealed record GuildsMemberCellModel(GuildModel GuildModel, UserModel UserModel, long? Trophies = null);
