using Lexaloo.Wire;
using Microsoft.AspNetCore.Http;

namespace Lexaloo.Backend;

/// <summary>The pictures that players upload.</summary>
internal sealed class Photos : IBackendFeature
{
    /// <summary>Unpacked it would have as many bytes.</summary>
    private const int LongestFile = Profile.PictureSide * Profile.PictureSide * 4;

    /// <summary>Of all who never played, together.</summary>
    private const int MostOfNewGuests = 50;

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
        if (PictureHead.Read(content) is not { } head || !IsFair(head, content))
            throw new BadHttpRequestException("This is no small picture.");
        var name = Secrets.New()[..32];
        call.Data.Run($"delete from photos where player = {call.Player.Value}");
        call.Data.Run($"insert into photos values ({name}, {call.Player.Value}, {head.Type}, {content})");
        if (PlayFacts.IsNewGuest(call, call.Player))
            call.Data.Run(
                $"""
                delete from photos where player in (
                    select player from photos join new_guests on id = player
                    order by player desc limit -1 offset {MostOfNewGuests}
                )
                """
            );
        return $"photos/{name}";
    }

    private static Reply Show(Call call)
    {
        var name = call.Question.Path("name");
        // Large ones were taken once.
        return
            call.Data.All($"select content from photos where name = {name}", row => (byte[])row[0]) is [var photo]
            && PictureHead.Read(photo) is { } head
            && IsFair(head, photo)
            ? new Reply(200, photo) { ContentType = head.Type }
            : Reply.Refuse(404);
    }

    /// <summary>Whether it fills no more of others' memory than those that the game makes.</summary>
    private static bool IsFair(PictureHead head, byte[] content) =>
        head is { Width: <= Profile.PictureSide, Height: <= Profile.PictureSide } && content.Length <= LongestFile;
}
