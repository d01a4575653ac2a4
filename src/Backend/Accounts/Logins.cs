/*
 * Answers the calls by which a player creates, recovers, renews or changes his login. A handler
 * reads the body, checks it, and returns a refusal at the first thing that is wrong. Where
 * ownership of an address matters, Prove decides, and null from it means that the handler may go
 * on. Accounts then keeps installs and tokens, EmailProofs the codes, and IdentityReply shapes
 * most answers. The class holds no state of its own: what one call leaves for the next, such as a
 * code that was sent, stands in the tables.
 */
using Brisko.Plenk.Services.Identity;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>The identity service: guests, e-mail addresses with codes or passwords, and logins that are renewed.</summary>
internal sealed class Logins : IBackendFeature
{
    public void Map(Routes routes)
    {
        routes.Kit.Post("irvo/v2/app/{app}/account/create", Create, open: true);
        routes.Kit.Post("irvo/v2/app/{app}/account/recover", Recover, open: true);
        // This and the other two routes that aren't open read call.Player without setting it, so
        // it must be known before they begin. The open ones find a player by the body, if they
        // need one.
        routes.Kit.Put("irvo/v2/app/{app}/account/attach", Attach);
        routes.Kit.Post("irvo/v2/app/{app}/token/refresh/v2", Refresh, open: true);
        routes.Kit.Put("irvo/v2/app/{app}/account/info", Info, open: true);
        routes.Kit.Put("irvo/v2/app/{app}/user_account/exists", UserAccountExists, open: true);
        routes.Kit.Put("irvo/v2/app/{app}/account/game_account/exists", GameAccountExists, open: true);
        routes.Kit.Post("irvo/v3/app/{app}/auth_code/request", SendCode, open: true);
        routes.Kit.Put("irvo/v2/app/{app}/user_account/email/update", ChangeEmail);
        routes.Kit.Post("irvo/v2/app/{app}/user_account/email/confirm_update", ConfirmEmail);
        routes.Kit.Post("irvo/v2/app/{app}/email_auth/initialize", BeginEmailAuth, open: true);
        routes.Kit.Post("irvo/v2/app/{app}/email_auth/verify", VerifyEmailAuth, open: true);
    }

    /// <summary>
    /// Without a login the new player is a guest; with one, the address must be valid, free and
    /// proved.
    /// </summary>
    internal static Reply Create(Call call)
    {
        var request = call.Question.Read<IdentityRequest>();
        AuthenticationMethod? proof = null;
        if (request.Login is { } login)
        {
            if (!IsAddress(login.Id))
                return IdentityReply.Refuse("irvo.userAccount.invalidEmailAddress");
            // Asked before the proof, so that a taken address costs no try of a code.
            if (FindPlayer(call, login.Id!) is { } owner)
                return IdentityReply.Refuse("irvo.account.exists", owner);
            if (Prove(call, login, out proof) is { } refusal)
                return refusal;
        }
        // Nothing is created until the checks are past, so a refusal leaves no account without an
        // owner.
        var player = call.Feature<Accounts>().Create(call);
        if (request.Login is { } address)
            SetEmail(call, player, address.Id!);
        return IdentityReply.Welcome(call, player, proof, isCreated: true);
    }

    internal static Reply Recover(Call call)
    {
        var login = call.Question.Read<IdentityRequest>().Login;
        if (!IsAddress(login?.Id))
            return IdentityReply.Refuse("irvo.userAccount.invalidEmailAddress");
        if (FindPlayer(call, login!.Id!) is not { } player)
            return IdentityReply.Refuse("irvo.account.accountNotFound");
        // Welcome runs only when Prove returns null, so a failed proof adds no install.
        return Prove(call, login, out var proof) ?? IdentityReply.Welcome(call, player, proof, isCreated: false);
    }

    /// <summary>
    /// Gives the player who asks a proved address. If it is already his own, the call succeeds
    /// again and renews his token.
    /// </summary>
    internal static Reply Attach(Call call)
    {
        var request = call.Question.Read<IdentityRequest>();
        if (FindInstall(call, request) is not { } install)
            return IdentityReply.Refuse("irvo.auth.invalidAccountCredentials");
        if (!IsAddress(request.Login?.Id))
            return IdentityReply.Refuse("irvo.userAccount.invalidEmailAddress");
        var address = request.Login!.Id!;
        var owner = FindPlayer(call, address);
        // An account that has an address can't take a free one here; that goes by ChangeEmail and
        // ConfirmEmail. An address with an owner passes on to the check below.
        if (owner == null && call.Data.Text($"select email from accounts where id = {call.Player.Value}") != null)
            return IdentityReply.Refuse("irvo.userAccount.emailAlreadyAttached");
        if (Prove(call, request.Login, out var proof) is { } refusal)
            return refusal;
        // Comes after the proof, so here the other account's number is told only to somebody who
        // has proved the address.
        if (owner is { } other && other != call.Player)
            return IdentityReply.Refuse("irvo.account.extLoginAttachedToDifferentAccount", other);
        SetEmail(call, call.Player, address);
        return IdentityReply.Updated(call, install, proof);
    }

    private static Reply Refresh(Call call)
    {
        var request = call.Question.Read<IdentityRequest>();
        if (request.InstallCredentials is not { Secret: { } secret } install)
            return IdentityReply.Refuse("irvo.request.malformed");
        // The secret of the install tells who asks, since the token to be renewed may have
        // expired. Updated reads the player from here.
        call.Player = call.Feature<Accounts>().FindInstall(call, install.Id, secret);
        if (call.Player.IsEmpty())
            return IdentityReply.Refuse("irvo.auth.invalidAccountCredentials");
        AuthenticationMethod? proof = null;
        if (request.SecurityChallengeLogin is { } login)
        {
            if (Prove(call, login, out proof) is { } refusal)
                return refusal;
            // The condition on the address matters: proof of some other address changes no row,
            // and so can't mark this player's own as verified.
            call.Data.Run($"update accounts set verified = 1 where id = {call.Player.Value} and email = {login.Id}");
        }
        return IdentityReply.Updated(call, install.Id, proof);
    }

    /// <summary>
    /// Shows the account to somebody who proves its address, without giving him an install or a
    /// token.
    /// </summary>
    private static Reply Info(Call call)
    {
        var login = call.Question.Read<IdentityRequest>().Login;
        if (login?.Id == null || FindPlayer(call, login.Id) is not { } player)
            return IdentityReply.Refuse("irvo.account.accountNotFound");
        return Prove(call, login, out _) ?? IdentityReply.Info(call, player);
    }

    private static Reply UserAccountExists(Call call) =>
        Reply.With(new Dictionary<string, bool> { ["user_account_exists"] = FindPlayer(call) != null });

    /// <summary>
    /// A code is offered even for an unknown address; the password is added only when the account
    /// has one.
    /// </summary>
    internal static Reply GameAccountExists(Call call)
    {
        var player = FindPlayer(call);
        var hasPassword =
            player is { } owner
            && call.Data.Number($"select 1 from accounts where id = {owner.Value} and password is not null") != null;
        return Reply.With(
            new IrvoGameAccountExistsResponseData
            {
                GameAccountExists = player != null,
                RecoveryOptions = hasPassword ? ["EMAIL_AUTHCODE", "EMAIL_PASSWORD"] : ["EMAIL_AUTHCODE"],
            }
        );
    }

    private static Reply SendCode(Call call)
    {
        var request = call.Question.Read<IdentityRequest>();
        if (!IsAddress(request.Login?.Id))
            return IdentityReply.Refuse("irvo.userAccount.invalidEmailAddress");
        // Null from Send means that the code is on its way, or that the same request was answered
        // before.
        return call.Feature<EmailProofs>().Send(call, request.Login!.Id!, request.Locale)
            ?? Reply.With(new Dictionary<string, string> { ["method"] = "code" });
    }

    /// <summary>
    /// The first of two steps: a code goes to the new address, and the account stays as it is until
    /// ConfirmEmail.
    /// </summary>
    private static Reply ChangeEmail(Call call)
    {
        var request = call.Question.Read<IdentityRequest>();
        if (FindInstall(call, request) == null)
            return IdentityReply.Refuse("irvo.auth.invalidAccountCredentials");
        if (!IsAddress(request.Login?.Id))
            return IdentityReply.Refuse("irvo.userAccount.invalidEmailAddress");
        // An account that is unverified gives 0 and a deleted one null; both are refused.
        if (call.Data.Number($"select verified from accounts where id = {call.Player.Value}") != 1)
            return IdentityReply.Refuse("irvo.auth.accessDenied");
        // The player's own address passes, so he can have a code sent to it too.
        if (FindPlayer(call, request.Login!.Id!) is { } owner && owner != call.Player)
            return IdentityReply.Refuse("irvo.qua.exists", owner);
        return call.Feature<EmailProofs>().Send(call, request.Login.Id!, request.Locale) ?? Reply.Done;
    }

    /// <summary>
    /// The second step: the login holds the new address and what proves it.
    /// </summary>
    private static Reply ConfirmEmail(Call call)
    {
        var request = call.Question.Read<IdentityRequest>();
        if (FindInstall(call, request) is not { } install)
            return IdentityReply.Refuse("irvo.auth.invalidAccountCredentials");
        if (request.Login is not { Id: { } address } login)
            return IdentityReply.Refuse("irvo.request.malformed");
        if (Prove(call, login, out var proof) is { } refusal)
            return refusal;
        // Asked again, because somebody may have taken the address since the code was sent, and
        // the table allows each address once.
        if (FindPlayer(call, address) is { } owner && owner != call.Player)
            return IdentityReply.Refuse("irvo.qua.exists", owner);
        SetEmail(call, call.Player, address);
        return IdentityReply.Updated(call, install, proof);
    }

    private static Reply BeginEmailAuth(Call call)
    {
        var request = call.Question.Read<IdentityRequest>();
        if (!IsAddress(request.Email))
            return IdentityReply.Refuse("irvo.emailAuth.invalidEmailAddress");
        return call.Feature<EmailProofs>().Send(call, request.Email!, request.Locale)
            ?? IdentityReply.With(new InitEmailAuthResult(RequireVerification: true, VerificationMethod.Code));
    }

    /// <summary>
    /// Trades a right code for a token that Prove takes as "EMAIL_TOKEN" for the next ten minutes.
    /// </summary>
    private static Reply VerifyEmailAuth(Call call)
    {
        var request = call.Question.Read<IdentityRequest>();
        if (request.Email is not { } address || request.AuthCode is not { } code)
            return IdentityReply.Refuse("irvo.request.malformed");
        var proofs = call.Feature<EmailProofs>();
        // Check counts a wrong guess in the table; the count must outlast the refusal, or the
        // limit on tries would never be reached.
        return proofs.Check(call, address, code) is { } problem
            ? IdentityReply.Refuse(problem) with
            {
                KeepsChanges = true,
            }
            : IdentityReply.With(new VerifyEmailAuthResult(proofs.AddToken(call, address)));
    }

    /// <summary>Whether whoever asks owns the address, by a code, a token or the password.</summary>
    private static Reply? Prove(Call call, IdentityRequest.LoginRequest login, out AuthenticationMethod? proof)
    {
        // Stays null on every refusal, so callers may use it only after a null result.
        proof = null;
        if (login is not { Id: { } address, Secret: { Length: > 0 } secret })
            return IdentityReply.Refuse("irvo.auth.malformed");
        // A password is checked here because its refusal is a whole reply, whereas the switch
        // below yields only a category. That is why the switch has null for it.
        if (login.Type == "EMAIL_PASSWORD" && Passwords.Refuse(call, address, secret) is { } refusal)
            return refusal with { KeepsChanges = true };
        var proofs = call.Feature<EmailProofs>();
        var problem = login.Type switch
        {
            "EMAIL_PASSWORD" => null,
            "EMAIL_AUTHCODE" => proofs.Check(call, address, secret),
            "EMAIL_TOKEN" => proofs.IsToken(call, address, secret) ? null : "irvo.emailAuth.tokenExpired",
            _ => "irvo.invalid.auth.type",
        };
        if (problem != null)
            return IdentityReply.Refuse(problem) with { KeepsChanges = true };
        // Reached only with a good proof. From now on, codes that strangers request for this
        // address don't count against this device.
        EmailProofs.TrustDevice(call, address);
        // The lookup can't meet a null or unknown type, since the switch has refused those.
        proof = IdentityServiceUtils.LoginTypes[login.Type!];
        return null;
    }

    /// <summary>
    /// Null is no address, which is why callers may use the text without another null check
    /// afterwards.
    /// </summary>
    private static bool IsAddress(string? text) => text is { Length: <= 254 } && StringUtils.IsValidEmail(text);

    /// <summary>Of the address that is asked about.</summary>
    private static HqxId? FindPlayer(Call call) =>
        call.Question.Read<IdentityRequest>().Login is { Id: { } address } ? FindPlayer(call, address) : null;

    private static HqxId? FindPlayer(Call call, string address) =>
        call.Data.Number($"select id from accounts where email = {address}") is { } id ? new HqxId(id) : null;

    /// <summary>
    /// Gives the install only if its secret is right and it belongs to call.Player. A wrong secret
    /// finds the empty player, which differs from the one who asks.
    /// </summary>
    private static long? FindInstall(Call call, IdentityRequest request) =>
        request.InstallCredentials is { Secret: { } secret } install
        && call.Feature<Accounts>().FindInstall(call, install.Id, secret) == call.Player
            ? install.Id
            : null;

    /// <summary>Once it is proved whose it is: who only typed it would keep the player that its owner plays later.</summary>
    private static void SetEmail(Call call, HqxId player, string address)
    {
        // Only a real change counts as leaving the old address: a guest had none, and another
        // spelling in upper or lower case is the same one.
        if (
            call.Data.Text($"select email from accounts where id = {player.Value}") is { } last
            && !last.Equals(address, StringComparison.OrdinalIgnoreCase)
        )
            call.Afterwards(() => call.Options.AddressLeft(last));
        // Verified is set without a check, so callers must have had a null from Prove for this
        // very address.
        call.Data.Run($"update accounts set email = {address}, verified = 1 where id = {player.Value}");
        call.TellElsewhere(HubletChangedElsewhereResponse.Player);
    }
}
