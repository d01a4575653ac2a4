using System.Text.RegularExpressions;
using Brisko.Core.Net;
using Brisko.Plenk.Services.Identity;
using Lexaloo.Backend;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

public sealed partial class LoginTest : IDisposable
{
    private const string Address = "Ann@example.com";
    private const string AttachPath = "irvo/v2/app/7/account/attach";

    private readonly ManualTime _time = new();
    private readonly List<Letter> _letters = [];
    private readonly LocalBackend _backend;
    private readonly Phone _phone;

    public LoginTest()
    {
        _backend = LocalBackend.Start(new BackendOptions { Clock = _time, Post = _letters.Add });
        _phone = new Phone(_backend);
    }

    [Fact]
    public async Task A_guest_keeps_the_account_with_an_address_and_goes_on_elsewhere()
    {
        var guest = await _phone.Begin();
        Assert.Null(guest.UserAccount);
        var email = (await Keep(_phone, guest)).UserAccount!.Email!;
        Assert.Equal((Address, true), (email.Id, email.Verified));

        using var other = new Phone(_backend);
        var login = await Prove(other);
        Assert.True(await other.Success(other.Identity.GameAccountExists(login)));
        var recovered = await other.Success(other.Identity.Recover(login, "en_US"));
        Assert.Equal(guest.GameAccount!.PlayerId, recovered.GameAccount!.PlayerId);
        Assert.NotEqual(guest.InstallCredentials, recovered.InstallCredentials);
    }

    [Fact]
    public async Task Whoever_logs_in_again_on_a_device_reads_in_his_data_that_it_is_one()
    {
        var guest = await _phone.Begin();
        await _phone.Ask(WebMethod.Post, "hqx/sessions/create", new { guest_user = true });
        await Keep(_phone, guest);
        using var other = new Phone(_backend);
        foreach (var device in (Phone[])[_phone, other, other])
        {
            var account = await device.Success(device.Identity.Recover(await Prove(device), "en_US"));
            device.LogIn(account.GameAccount!, account.IrvoToken!);
        }
        var player = guest.GameAccount!.PlayerId;
        var (_, answer) = await other.Ask(WebMethod.Post, $"compliance/v1/apps/7/players/{player}/pin");
        var (_, page) = await other.Ask(WebMethod.Get, $"pages/data?player={player}&token={answer.data.pin}");
        Assert.Equal("2", (string)((JArray)page.blocks)[^2]!["detail"]!);
    }

    [Fact]
    public async Task An_address_that_has_a_player_names_him()
    {
        var first = await _phone.Begin();
        await Keep(_phone, first);
        using var other = new Phone(_backend);
        var second = await other.Begin();
        var login = await Prove(other);
        var error = await other.Failure(other.Identity.Attach(second.InstallCredentials, login, "en_US"));
        Assert.Equal(IdentityServiceErrorCategory.ExtLoginAttachedToDifferentAccount, error.Category);
        Assert.Contains(first.GameAccount!.PlayerId.ToString(), error.Detail);
    }

    [Fact]
    public async Task A_token_ends_and_is_renewed_by_its_install()
    {
        var guest = await _phone.Begin();
        var hasExpired = false;
        _phone.Client.SessionExpired += (_, _) => hasExpired = true;
        await _phone.Ask(WebMethod.Put, AttachPath);
        Assert.False(hasExpired);
        _time.Advance(TimeSpan.FromDays(8));
        await _phone.Ask(WebMethod.Put, AttachPath);
        Assert.True(hasExpired);

        var install = guest.InstallCredentials!;
        var renewed = await _phone.Success(_phone.Identity.RefreshToken(install, "old"));
        Assert.Equal(guest.GameAccount!.PlayerId, renewed.GameAccount!.PlayerId);
        var stolen = await _phone.Failure(_phone.Identity.RefreshToken(install with { Secret = "guessed" }, "old"));
        Assert.Equal(IdentityServiceErrorCategory.InvalidInstallCredentials, stolen.Category);
    }

    [Fact]
    public async Task A_code_can_be_guessed_five_times_only()
    {
        await _phone.Success(_phone.Identity.InitEmailAuth(Address, "de_DE"));
        var wrong = LastCode() == "000000" ? "000001" : "000000";
        for (var i = 0; i < 5; i++)
            Assert.Equal(IdentityServiceErrorCategory.InvalidAuthCode, await Refused(wrong));
        Assert.Equal(IdentityServiceErrorCategory.AuthCodeExpired, await Refused(LastCode()));
    }

    [Fact]
    public async Task An_address_gets_five_codes_in_ten_minutes_whatever_asks_for_them()
    {
        var guest = await _phone.Begin();
        var login = new LoginCredentials(AuthenticationMethod.BriskoEmailUnverified, Address);
        for (var i = 0; i < 5; i++)
            await _phone.Success(_phone.Identity.InitEmailAuth(Address, "en_US"));
        Assert.Equal(
            IdentityServiceErrorCategory.RequestDenied,
            (await _phone.Failure(_phone.Identity.InitEmailAuth(Address.ToUpperInvariant(), "en_US"))).Category
        );
        Assert.Equal(
            IdentityServiceErrorCategory.RequestDenied,
            (await _phone.Failure(_phone.Identity.RequestAuthCode(login, "en_US"))).Category
        );
        Assert.Equal(5, _letters.Count);
        _time.Advance(TimeSpan.FromMinutes(10));
        await Keep(_phone, guest);
    }

    [Fact]
    public async Task Each_wish_for_a_code_brings_one_letter_whatever_the_line_does()
    {
        await using var line = await BadLine.Start(() => _backend.Address, seed: 3);
        line.Badness = 1;
        using var phone = new Phone(line.Address);
        for (var wish = 1; wish <= 4; wish++)
        {
            await phone.Await(phone.Identity.InitEmailAuth(Address, "en_US"));
            Assert.Equal(wish, _letters.Count);
        }
    }

    [Fact]
    public async Task Who_only_knows_an_address_keeps_its_owner_from_nothing()
    {
        await Keep(_phone, await _phone.Begin());
        using var owner = new Phone(_backend);
        await owner.Success(owner.Identity.InitEmailAuth(Address, "en_US"));
        var code = LastCode();
        for (var device = 0; device < 5; device++)
        {
            using var stranger = new Phone(_backend);
            for (var i = 0; i < 5; i++)
                await stranger.Await(stranger.Identity.InitEmailAuth(Address, "en_US"));
            for (var i = 0; i < 5; i++)
                Assert.NotEqual(
                    IdentityServiceErrorCategory.AuthCodeExpired,
                    (await stranger.Failure(stranger.Identity.VerifyEmailAuth(Address, code, "en_US"))).Category
                );
        }
        // All strangers together get no more than some, or they could guess.
        Assert.InRange(_letters.Count, 15, 25);
        await owner.Success(owner.Identity.VerifyEmailAuth(Address, code, "en_US"));
        await Prove(_phone);
    }

    [Fact]
    public async Task Who_guesses_all_day_gets_few_codes_and_the_owners_new_device_its_own_within_the_hour()
    {
        for (var tenMinutes = 0; tenMinutes < 6 * 24; tenMinutes++)
        {
            for (var device = tenMinutes == 0 ? 0 : 19; device < 20; device++)
            {
                using var stranger = new Phone(_backend);
                await stranger.Await(stranger.Identity.InitEmailAuth(Address, "en_US"));
            }
            _time.Advance(TimeSpan.FromMinutes(10));
        }
        Assert.InRange(_letters.Count, 20, 45);
        _time.Advance(TimeSpan.FromHours(1));
        await Prove(_phone);
    }

    [Fact]
    public async Task Nobody_gets_an_address_by_typing_it()
    {
        var guest = await _phone.Begin();
        var login = new LoginCredentials(AuthenticationMethod.BriskoEmailUnverified, Address);
        await _phone.Failure(_phone.Identity.Attach(guest.InstallCredentials, login, "en_US"));
        using var other = new Phone(_backend);
        await other.Failure(other.Identity.Create(login, "en_US"));
        Assert.False(await other.Success(other.Identity.GameAccountExists(login)));
    }

    public void Dispose()
    {
        _phone.Dispose();
        _backend.Dispose();
    }

    private async Task<AccountUpdated> Keep(Phone phone, AccountCreated guest) =>
        await phone.Success(phone.Identity.Attach(guest.InstallCredentials, await Prove(phone), "fr_FR"));

    private async Task<IdentityServiceErrorCategory> Refused(string code) =>
        (await _phone.Failure(_phone.Identity.VerifyEmailAuth(Address, code, "en_US"))).Category;

    private async Task<LoginCredentials> Prove(Phone phone)
    {
        await phone.Success(phone.Identity.InitEmailAuth(Address, "en_US"));
        var proof = await phone.Success(phone.Identity.VerifyEmailAuth(Address, LastCode(), "en_US"));
        return new LoginCredentials(AuthenticationMethod.EmailToken, Address, proof.Token);
    }

    private string LastCode() => Code().Match(_letters[^1].Text).Value;

    [GeneratedRegex("[0-9]{6}")]
    private static partial Regex Code();
}
