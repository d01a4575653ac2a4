using Brisko.Core.Util;

namespace Lexaloo.Common.Json.Converters;

public sealed class GuildIdConverter()
    : IdentifierConverter<GuildId>(
        "nullable GuildIds",
        number => new GuildId(number),
        text => new GuildId(text),
        guild => guild.Value
    );
