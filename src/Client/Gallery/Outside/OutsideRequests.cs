/*
 * Answers for experiments, short links, accounts of the social network and consent to mail. Doors
 * decide what Show and AskForNews say at the time of each question. The account routes first look
 * for a network name with FindName; without one they hand the call to Logins, and with one they
 * use the table network_accounts through FindPlayer and Connect. Shorten and Follow write and read
 * short_links in the same way.
 */
using System.Globalization;
using Brisko.Plenk.Services.Identity;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Wire;
using Microsoft.AspNetCore.Http;

namespace Lexaloo.Client.Gallery;

/// <summary>What the back end knows of the world outside. The one of players has none of it.</summary>
internal sealed class OutsideRequests(Outside outside) : IBackendFeature
{
    private const string Network = "FB";

    /// <summary>
    /// A name belongs to one player and a player has at most one name, and Connect relies on both
    /// rules.
    /// </summary>
    public IReadOnlyList<string> Schema =>
        [
            "create table short_links (code integer primary key, query text not null)",
            "create table network_accounts (name text primary key, player integer not null unique)",
        ];

    public void Map(Routes routes)
    {
        routes.On<ExperimentShown>(Show);
        routes.Hqx.Post("links", Shorten);
        routes.Hqx.Get("links/{code}", Follow, open: true);
        routes.Kit.Put("irvo/v2/app/{app}/account/game_account/exists", Exists, open: true);
        routes.Kit.Post("irvo/v2/app/{app}/account/create", Create, open: true);
        routes.Kit.Put("irvo/v2/app/{app}/account/attach", Attach);
        routes.Kit.Post("irvo/v2/app/{app}/account/recover", Recover, open: true);
        routes.Hqx.Get("users/matching_fbids", ShowFriends);
        foreach (var question in (string[])["consent", "consent_v2"])
            routes.Kit.Post($"messaging/v1/app/{{app}}/channel/email/{question}", AskForNews);
    }

    private Reply AskForNews(Call call) =>
        Reply.With(new { ask_consent = outside[Door.NewsByMail].Value, ask_double_consent = false });

    private void Show(Call call, ExperimentShown shown)
    {
        // The variant is set here because the table of experiments holds only variables.
        if (shown.Experiment == "ccpa_all_games" && outside[Door.DataSale].Value)
            shown.Variant = "InCaNoStatus";
        // Writes over what the experiment already has under the same variable, and leaves its
        // other variables as they are.
        foreach (var (door, experiment, variable, value) in OutsideExperiments.All)
            if (experiment == shown.Experiment && outside[door].Value)
                shown.Variables[variable] = value;
    }

    private static Reply Exists(Call call) =>
        FindName(call) is { } name
            ? Reply.With(
                new IrvoGameAccountExistsResponseData { GameAccountExists = FindPlayer(call, name) is not null }
            )
            : Logins.GameAccountExists(call);

    /// <summary>The network is believed without a proof, and other logins go on to those who know them.</summary>
    private static Reply Create(Call call)
    {
        if (FindName(call) is not { } name)
            return Logins.Create(call);
        // A name that is taken doesn't get a second player; the refusal carries the one who has
        // it.
        if (FindPlayer(call, name) is { } owner)
            return IdentityReply.Refuse("irvo.account.exists", owner);
        var player = call.Feature<Accounts>().Create(call);
        Connect(call, name, player);
        return IdentityReply.Welcome(call, player, AuthenticationMethod.Facebook, isCreated: true);
    }

    private static Reply Attach(Call call)
    {
        if (FindName(call) is not { } name)
            return Logins.Attach(call);
        // Both refusals come before Connect, so a refused call changes nothing.
        if (call.Question.Read<IdentityRequest>().InstallCredentials is not { } install)
            return IdentityReply.Refuse("irvo.auth.invalidAccountCredentials");
        // Attaching a name again to the player who already has it is no conflict and goes through.
        if (FindPlayer(call, name) is { } owner && owner != call.Player)
            return IdentityReply.Refuse("irvo.account.extLoginAttachedToDifferentAccount", owner);
        Connect(call, name, call.Player);
        return IdentityReply.Updated(call, install.Id, AuthenticationMethod.Facebook);
    }

    private static Reply Recover(Call call)
    {
        if (FindName(call) is not { } name)
            return Logins.Recover(call);
        return FindPlayer(call, name) is { } player
            ? IdentityReply.Welcome(call, player, AuthenticationMethod.Facebook)
            : IdentityReply.Refuse("irvo.account.accountNotFound");
    }

    /// <summary>
    /// The secret itself serves as the name of the account. Null, for another type of login or an
    /// empty secret, sends the callers on to Logins.
    /// </summary>
    private static string? FindName(Call call) =>
        call.Question.Read<IdentityRequest>().Login is { Type: Network, Secret: { Length: > 0 } name } ? name : null;

    /// <summary>
    /// Replaces rows that clash by name or by player: if player 5 is known as "ann" and connects as
    /// "bob", the row of "ann" goes.
    /// </summary>
    private static void Connect(Call call, string name, HqxId player) =>
        call.Data.Run($"insert or replace into network_accounts values ({name}, {player.Value})");

    private static HqxId? FindPlayer(Call call, string name) =>
        call.Data.Number($"select player from network_accounts where name = {name}") is { } player
            ? new HqxId(player)
            : null;

    /// <summary>
    /// Names that nobody has yet become players on the spot, so a question for friends can also
    /// write.
    /// </summary>
    private static Reply ShowFriends(Call call) =>
        Reply.With(
            call.Question.QueryList("fb_ids")
                .Select(name => call.Feature<Players>().Find(call, FindPlayer(call, name) ?? AddFriend(call, name)))
        );

    /// <summary>
    /// Connect at the end lets the next question for this name find the same friend instead of
    /// making another.
    /// </summary>
    private static HqxId AddFriend(Call call, string name)
    {
        var friend = call.Feature<Accounts>().Create(call);
        call.Feature<Players>().Add(call, friend, name, new Profile { FirstName = name }, new UserUpdateFields());
        Connect(call, name, friend);
        return friend;
    }

    private static Reply Shorten(Call call)
    {
        if (call.Question.Read<ShortLink>().Query is not { Length: > 0 } query)
            return Reply.Refuse(StatusCodes.Status400BadRequest);
        // The code is the number of the new row, so the same query sent twice gets two codes.
        var code = call.Data.Insert($"insert into short_links (query) values ({query})");
        return Reply.With(new ShortLink { Code = code.ToString(CultureInfo.InvariantCulture) });
    }

    /// <summary>
    /// Looks the code up as a number, and one without a row is answered with 404.
    /// </summary>
    private static Reply Follow(Call call) =>
        call.Data.Text($"select query from short_links where code = {call.Question.PathNumber("code")}") is { } query
            ? Reply.With(new ShortLink { Query = query })
            : Reply.Refuse(StatusCodes.Status404NotFound);
}
