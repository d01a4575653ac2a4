using System.Globalization;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

// What waits until its player claims it.
public sealed partial class Wallet
{
    /// <summary>For whoever was to get something that isn't there any more.</summary>
    private const string LostPrize = "mystery_box_lost_prize";

    /// <summary>Has a package wait until the player claims it.</summary>
    /// <param name="data">Tells the clients what it is for.</param>
    /// <returns>Its id.</returns>
    public long AddClaimable(Call call, HqxId player, string package, string source, ClaimableInventoryItemData data)
    {
        if (FindClaimable(call, player, source) is { } id)
            return id;
        data.PackageIdentifier = package;
        Touch(call, player);
        return call.Data.Insert(
            $"insert into claimables values (null, {player.Value}, {source}, {package}, {BackendJson.Write(data)}, 0)"
        );
    }

    /// <summary>Gives what waited. A repeat only tells what came out.</summary>
    /// <returns>None when nothing ever waited for the player under this id.</returns>
    public (ClaimableInventoryItemData Data, Granted Granted)? Claim(Call call, HqxId player, long id)
    {
        var data = call
            .Data.All($"select data from claimables where id = {id} and player = {player.Value}", row =>
                ReadClaimable(call, (byte[])row[0])
            )
            .SingleOrDefault();
        if (data == null)
            return null;
        var isFirst = call.Data.Run($"update claimables set is_claimed = 1 where id = {id} and not is_claimed") > 0;
        var time = TimeOf(call, data);
        var granted = Give(call, player, data.PackageIdentifier!, GiftOf(id), time);
        if (isFirst)
            call.Tell(new ItemClaimed(player, data, time));
        return (data, granted);
    }

    /// <summary>Whether something has waited for this reason, claimed or not.</summary>
    public bool HasClaimable(Call call, HqxId player, string source) => FindClaimable(call, player, source) != null;

    /// <returns>What came out of what waited for this reason; none as long as it waits.</returns>
    public Granted? FindClaimed(Call call, HqxId player, string source) =>
        FindClaimable(call, player, source) is { } id ? FindGift(call, player, GiftOf(id)) : null;

    private static string GiftOf(long claimable) => $"claim {claimable}";

    private static List<ClaimableInventoryItemResponse> ClaimablesOf(Call call, HqxId player) =>
        call.Data.All(
            $"select id, data from claimables where player = {player.Value} and not is_claimed order by id",
            row => new ClaimableInventoryItemResponse
            {
                Id = row.GetInt64(0),
                Data = ReadClaimable(call, (byte[])row[1]),
            }
        );

    /// <summary>Goals have a deadline, and what they bring belongs to the time before it.</summary>
    private static DateTimeOffset TimeOf(Call call, ClaimableInventoryItemData data) =>
        DateTimeOffset.TryParse(data.GoalDeadline, CultureInfo.InvariantCulture, out var deadline)
            ? InTime.MomentOf(call, deadline)
            : call.Now;

    private static ClaimableInventoryItemData ReadClaimable(Call call, byte[] stored)
    {
        var data = BackendJson.Read<ClaimableInventoryItemData>(stored)!;
        if (call.Feature<Packages>().Find(call, data.PackageIdentifier!) == null)
            data.PackageIdentifier = LostPrize;
        return data;
    }

    private static long? FindClaimable(Call call, HqxId player, string source) =>
        call.Data.Number($"select id from claimables where player = {player.Value} and source = {source}");
}
