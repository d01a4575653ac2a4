using Microsoft.AspNetCore.Http;

namespace Lexaloo.Backend;

/// <summary>The pictures that players upload.</summary>
internal sealed class Photos : IBackendFeature
{
    public IReadOnlyList<string> Schema =>
        [
            """
                create table photos (
                    name text primary key,
                    player integer not null references players on delete cascade,
                    type text not null,
                    content blob not null
                ) without rowid
                """,
        ];

    public void Map(Routes routes) => routes.Plain.Get("photos/{name}", Show, open: true);

    /// <summary>Pictures are kept as paths below this server, whose port may change.</summary>
    public static string? AddressOf(Call call, string? path) => path == null ? null : call.Address + path;

    /// <returns>Its path. The name tells nobody whose it is.</returns>
    public static string Keep(Call call, byte[] content)
    {
        var type = content switch
        {
            [0xFF, 0xD8, 0xFF, ..] => "image/jpeg",
            [0x89, (byte)'P', (byte)'N', (byte)'G', ..] => "image/png",
            _ => throw new BadHttpRequestException("This is no picture."),
        };
        var name = Secrets.New()[..32];
        call.Data.Run($"delete from photos where player = {call.Player.Value}");
        call.Data.Run($"insert into photos values ({name}, {call.Player.Value}, {type}, {content})");
        return $"photos/{name}";
    }

    private static Reply Show(Call call)
    {
        var name = call.Question.Path("name");
        return
            call.Data.All($"select type, content from photos where name = {name}", row => new Reply(200, (byte[])row[1])
            {
                ContentType = row.GetString(0),
            })
                is [var photo]
            ? photo
            : Reply.Refuse(404);
    }
}
