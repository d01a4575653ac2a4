using Brisko.Core.JsonUtil;
using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Identity;

/// <param name="RemotePlayerId">The player who has the login already.</param>
public sealed record AttachConflictDetails(Pid? RemotePlayerId)
{
    public static AttachConflictDetails? Parse(JsonReader? reader) =>
        RecordReader.Read(reader, json => new AttachConflictDetails(
            json.Id("game_account_id") is { } id ? new Pid(id) : null
        ));
}
