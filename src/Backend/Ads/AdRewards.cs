using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Lexaloo.Common.Time;
using Lexaloo.Wire;
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>Gives what the place of a scene has promised to whoever has seen it, once.</summary>
internal sealed class AdRewards : IBackendFeature
{
    // Clients ask no more after it.
    private const int NotOwed = 40961;

    // Two devices may both show the last scene of a day, and nobody watches one in vain.
    private const int MoreThanOffered = 2;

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
            "drop table ad_rewards",
            """
                create table seen_scenes (
                    impression text not null primary key,
                    player integer not null references accounts on delete cascade,
                    surface text not null,
                    time integer not null
                ) without rowid;
                create index scenes_of_players on seen_scenes (player, time);
                """,
            "alter table seen_scenes add used integer not null default 0",
        ];

    public void Map(Routes routes)
    {
        routes.Hqx.Post("drav_optimistic_grant", static call =>
            Settle(call, call.Question.Query("impression_id") ?? "", call.Question.Query("surface_name") ?? "")
                ? Reply.Done
                : Reply.Refuse(StatusCodes.Status409Conflict)
        );
        routes.On<PackageAsked>(AgreeToBanners);
    }

    public void Begin(Call call)
    {
        if (call.Data.Text($"select key from ad_keys") is null)
            call.Data.Run($"insert into ad_keys values ({Secrets.New()})");
    }

    /// <summary>For what the player asks himself after a scene.</summary>
    /// <returns>Whether he has seen one today that has given nothing yet.</returns>
    public static bool Use(Call call, HqxId player, WatchToEarnSurfacingPoint surface) =>
        call.Data.Run(
            $"""
            update seen_scenes set used = 1 where impression = (
                select impression from seen_scenes where player = {player.Value} and surface = {surface.ToString()}
                    and used = 0 and time > {call.Unix - (long)TimeSpan.FromDays(1).TotalSeconds}
                limit 1
            )
            """
        ) > 0;

    /// <summary>Signs the name of a scene, so that nobody else can have seen it.</summary>
    public static void Promise(Call call, JObject item, JObject creative)
    {
        var name = $"{call.Player.Value}.{call.Unix}.{Guid.NewGuid():N}";
        var signature = Sign(call, name);
        item["impressionId"] = $"{name}.{signature}";
        creative["adSlotOverrides"] = new JObject
        {
            ["w2eRewardClaim"] = item["impressionId"],
            ["w2eRewardClaimSignature"] = signature,
            // The game shows its own scenes, and says itself whether they were seen.
            ["w2eProviderPayload"] = "house",
            ["w2eProviderPayloadSignature"] = "house",
            ["w2eRewards"] = new JArray(DescribeReward()),
        };
    }

    /// <summary>Only who has bought quiet for good gets something for banners, once.</summary>
    private static void AgreeToBanners(Call call, PackageAsked asked)
    {
        if (asked.Package == "lxo3_enable_banner_ads_for_coins_package")
            asked.IsAgreed =
                call.Feature<Wallet>().Count(call, call.Player, "lxo3_iap_no_third_party_ads") > 0
                && Packages.LastTime(call, asked.Package) is null;
    }

    /// <summary>A repeat is answered alike.</summary>
    public static Reply Settle(Call call)
    {
        var asked = call.Question.ReadObject()["activityPayload"] as JObject ?? [];
        return Reply.With(
            Settle(call, asked.TextAt("w2eRewardClaim") ?? "", asked.TextAt("surfaceName") ?? "")
                ? new JObject { ["reward"] = DescribeReward() }
                : new JObject
                {
                    ["errors"] = new JArray(new JObject { ["code"] = NotOwed, ["description"] = "nothing is owed" }),
                }
        );
    }

    private static bool Settle(Call call, string impression, string surface)
    {
        if (!IsSeen(call, impression))
            return false;
        if (call.Data.Number($"select 1 from seen_scenes where impression = {impression}") is not null)
            return true;
        if (
            call.Options.Content.Rows<HouseAdSurface>().FirstOrDefault(place => place.Id == surface) is not { } place
            || CountToday(call, surface) is var seen && seen >= place.PerDay + MoreThanOffered
        )
            return false;
        call.Data.Run($"insert into seen_scenes values ({impression}, {call.Player.Value}, {surface}, {call.Unix}, 0)");
        if (place.Packages is { Length: > 0 } packages)
            call.Feature<Wallet>()
                .AddClaimable(
                    call,
                    call.Player,
                    packages[Math.Min(seen, packages.Length - 1)],
                    $"ad {impression}",
                    new() { ClaimType = new(ClaimType.WatchToEarn) }
                );
        else
            call.Tell(new SceneSeen(call.Player, Enum.Parse<WatchToEarnSurfacingPoint>(surface)));
        return true;
    }

    /// <summary>It was picked for the player, not too long ago, and can be over.</summary>
    private static bool IsSeen(Call call, string impression) =>
        impression.Split('.') is [var player, var time, _, var signature]
        && IsSigned(call, impression[..^(signature.Length + 1)], signature)
        && player == $"{call.Player.Value}"
        && call.Unix - long.Parse(time, CultureInfo.InvariantCulture) is var age
        && age <= Life.TotalSeconds
        // A clock that was turned back says nothing, and the player's may be a little faster.
        && age is < 0 or >= Scenes.Seconds - 1;

    // The day of whoever offers scenes.
    private static long CountToday(Call call, string surface)
    {
        var now = TimeZoneInfo.ConvertTime(call.Now, TimeUtils.PstTimeZoneInfo);
        var midnight = call.Unix - (long)now.TimeOfDay.TotalSeconds;
        return call.Data.Number(
            $"""
            select count(*) from seen_scenes
                where player = {call.Player.Value} and surface = {surface} and time >= {midnight}
            """
        ) ?? 0;
    }

    // What it is depends on where the scene is shown.
    private static JObject DescribeReward() =>
        new()
        {
            ["type"] = "scene",
            ["value"] = "1",
            ["validity"] = "",
            ["validitySignature"] = "",
        };

    private static bool IsSigned(Call call, string name, string signature) =>
        CryptographicOperations.FixedTimeEquals(
            Encoding.UTF8.GetBytes(Sign(call, name)),
            Encoding.UTF8.GetBytes(signature)
        );

    private static string Sign(Call call, string name)
    {
        var key = call.Data.Text($"select key from ad_keys")!;
        return Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(key), Encoding.UTF8.GetBytes(name)));
    }
}
