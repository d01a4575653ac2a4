using Brisko.Core.JsonUtil;
using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Identity;

/// <summary>A player of this app.</summary>
/// <param name="Created">Whether the request that this answers created it.</param>
public sealed record GameAccount(
    bool Active,
    int AppId,
    IReadOnlyDictionary<Snid, Vrid> Logins,
    Pid PlayerId,
    bool Created
) : IdentityRecord
{
    /// <summary>The accounts by which one can log in, by their networks.</summary>
    public IReadOnlyDictionary<Snid, Vrid> Logins { get; } = Logins ?? new Dictionary<Snid, Vrid>();

    public static GameAccount? Parse(JsonReader? reader) => RecordReader.Read(reader, Read);

    public bool Equals(GameAccount? other) => HasSameJson(other);

    public override int GetHashCode() => PlayerId.GetHashCode();

    internal static GameAccount Read(RecordReader json)
    {
        var logins = new Dictionary<Snid, Vrid>();
        foreach (var login in json.Records("logins", Login.Read))
            if (login is { Snid: { } snid, Vrid: { } vrid })
                logins[Snid.GetOrCreateSnid((int)snid, "")] = new Vrid(vrid);
        var playerId = json.Id("player_id") is { } id ? new Pid(id) : default;
        return new(json.Flag("active"), json.Number("app_id"), logins, playerId, json.Flag("created"));
    }

    private protected override void Write(RecordWriter json) =>
        json.Put("app_id", AppId)
            .Put("player_id", PlayerId.ToString())
            .Put("active", Active)
            .Put("created", Created)
            .PutValue(
                "logins",
                Logins
                    .Select(login => new Dictionary<string, object?>
                    {
                        ["sn_id"] = (int)login.Key,
                        ["vrid"] = login.Value.ToString(),
                    })
                    .ToList()
            );

    private sealed record Login(long? Snid, long? Vrid)
    {
        public static Login Read(RecordReader json) => new(json.Id("sn_id"), json.Id("vrid"));
    }
}
