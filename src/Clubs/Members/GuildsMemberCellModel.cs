namespace Lexaloo.Clubs;

public sealed record GuildsMemberCellModel(GuildModel GuildModel, UserModel UserModel);
