/*
 * Keeps one row for each player who was brought by another, and pays both with a box. Thank writes
 * the row and gives the boxes, and the handler for PlayerDataShown reads the same table to tell
 * players how many they have brought and whether they were brought themselves. Invite only sends a
 * letter and leaves the table alone.
 */
using Lexaloo.Backend;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Identifiers;
using Lexaloo.Wire;

namespace Lexaloo.Client.Gallery;

/// <summary>What the back end knows of who has brought whom.</summary>
internal sealed class OutsideFriends : IBackendFeature
{
    /// <summary>
    /// The recipient is the key, so a player can have been brought only once, while a sender may
    /// stand in many rows.
    /// </summary>
    public IReadOnlyList<string> Schema =>
        ["create table referrals (recipient integer primary key, sender integer not null)"];

    public void Map(Routes routes)
    {
        routes.Hqx.Post("process_referral", Thank);
        routes.Hqx.Post("invite_user", Invite);
        routes.On<PlayerDataShown>(
            (call, shown) =>
            {
                shown.Data.ReferralTier = (int?)
                    call.Data.Number($"select count(*) from referrals where sender = {call.Player.Value}");
                // The query gives null if there is no row, so any number means that the player was
                // brought by somebody.
                shown.Data.RedeemedReferrals =
                    call.Data.Number($"select 1 from referrals where recipient = {call.Player.Value}") != null;
            }
        );
    }

    /// <summary>A box for each, once.</summary>
    private static Reply Thank(Call call)
    {
        var info = call.Question.ReadObject()["sender_info"];
        // A missing or unreadable id becomes 0, which then has to pass the search for a player
        // like any other.
        var sender = new HqxId(long.TryParse($"{info?["userid"]}", out var id) ? id : 0);
        if (sender == call.Player || call.Feature<Players>().Find(call, sender) is null)
            return Reply.With(ProcessReferralResponse.IncompleteData.WrapStringEnum());
        // The insert does nothing if the recipient already has a row, and then no box is given.
        // This is what keeps repeated calls from paying twice.
        if (call.Data.Run($"insert or ignore into referrals values ({call.Player.Value}, {sender.Value})") > 0)
        {
            AddBox(call, call.Player, "recipient");
            AddBox(call, sender, "sender");
        }
        return Reply.With(ProcessReferralResponse.AlreadyReceived.WrapStringEnum());
    }

    /// <summary>
    /// The source names the recipient for both boxes, so a sender's boxes for different friends
    /// have different sources.
    /// </summary>
    private static void AddBox(Call call, HqxId player, string part) =>
        call.Feature<Wallet>()
            .AddClaimable(
                call,
                player,
                $"lxo3_mystery_box_gold_referral_{part}",
                $"referral {call.Player}",
                new ClaimableInventoryItemData { ClaimType = new(ClaimType.ReferralsReward) }
            );

    private static Reply Invite(Call call)
    {
        var wish = call.Question.ReadObject();
        var recipient = new HqxId(long.TryParse($"{wish["recipientId"]}", out var id) ? id : 0);
        if (call.Feature<Players>().Find(call, recipient) is not { } friend)
            return Reply.Refuse(404);
        // The letter goes to the login, or to the name where there is no login.
        call.Options.Post(
            new Letter(friend.Login ?? friend.Name ?? "", "Somebody would like to play with you", $"{wish["emailUrl"]}")
        );
        return Reply.With(new SendEmailAndPnResponse { Message = "sent" });
    }
}
