using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>Gives what an ad has promised to whoever has seen it, once.</summary>
internal sealed class AdRewards : IBackendFeature
{
    // Clients ask no more after it.
    private const int NotOwed = 40961;

    // A client may have no connection for days.
    private static readonly TimeSpan Life = TimeSpan.FromDays(8);

    public IReadOnlyList<string> Schema =>
        [
            "create table ad_keys (key text not null)",
            """
                create table ad_rewards (
                    claim text not null primary key,
                    player integer not null references accounts on delete cascade,
                    slot text not null,
                    time integer not null
                ) without rowid;
                """,
        ];

    public void Map(Routes routes) { }

    public void Begin(Call call)
    {
        if (call.Data.Text($"select key from ad_keys") is null)
            call.Data.Run($"insert into ad_keys values ({Secrets.New()})");
    }

    public static long CountToday(Call call, HouseAdSlot slot) =>
        call.Data.Number(
            $"""
            select count(*) from ad_rewards
                where player = {call.Player.Value} and slot = {slot.Id}
                    and time >= {GameDay.Of(call.Now).ToUnixTimeSeconds()}
            """
        ) ?? 0;

    /// <summary>Says what the player will have, so that nobody else can claim it.</summary>
    public static void Promise(Call call, HouseAdSlot slot, JObject described)
    {
        var claim = $"{call.Player.Value}|{slot.Id}|{call.Unix}|{Guid.NewGuid()}";
        described["w2eRewardClaim"] = claim;
        described["w2eRewardClaimSignature"] = Sign(call, claim);
        // The game shows its own scenes, and says itself whether they were seen.
        described["w2eProviderPayload"] = "house";
        described["w2eProviderPayloadSignature"] = "house";
        described["w2eRewards"] = new JArray(Describe(call, slot));
    }

    /// <summary>A repeat is answered alike.</summary>
    public static Reply Settle(Call call)
    {
        var asked = call.Question.ReadObject()["activityPayload"] as JObject ?? [];
        var claim = asked.TextAt("w2eRewardClaim") ?? "";
        if (
            !IsSigned(call, claim, asked.TextAt("w2eRewardClaimSignature") ?? "")
            || claim.Split('|') is not [var player, var name, var time, _]
            || player != $"{call.Player.Value}"
            || long.Parse(time, CultureInfo.InvariantCulture) + Life.TotalSeconds < call.Unix
            || HouseAds.FindSlot(call, name) is not { Package: { } package } slot
        )
            return Refuse();
        if (call.Data.Number($"select 1 from ad_rewards where claim = {claim}") is null)
        {
            if (slot.PerDay > 0 && CountToday(call, slot) >= slot.PerDay)
                return Refuse();
            call.Data.Run($"insert into ad_rewards values ({claim}, {call.Player.Value}, {name}, {call.Unix})");
        }
        call.Feature<Wallet>()
            .AddClaimable(call, call.Player, package, $"ad {claim}", new() { ClaimType = new(ClaimType.WatchToEarn) });
        return Reply.With(new JObject { ["reward"] = Describe(call, slot) });
    }

    private static Reply Refuse() =>
        Reply.With(
            new JObject
            {
                ["errors"] = new JArray(new JObject { ["code"] = NotOwed, ["description"] = "nothing is owed" }),
            }
        );

    private static JObject Describe(Call call, HouseAdSlot slot) =>
        new()
        {
            ["type"] = slot.Package,
            ["value"] =
                $"{call.Feature<Packages>().Find(call, slot.Package!)?.Package.PackageProducts?.Sum(static product => product.Quantity)}",
            ["validity"] = "",
            ["validitySignature"] = "",
        };

    private static bool IsSigned(Call call, string claim, string signature) =>
        CryptographicOperations.FixedTimeEquals(
            Encoding.UTF8.GetBytes(Sign(call, claim)),
            Encoding.UTF8.GetBytes(signature)
        );

    private static string Sign(Call call, string claim)
    {
        var key = call.Data.Text($"select key from ad_keys")!;
        return Convert.ToHexStringLower(
            HMACSHA256.HashData(Encoding.UTF8.GetBytes(key), Encoding.UTF8.GetBytes(claim))
        );
    }
}
