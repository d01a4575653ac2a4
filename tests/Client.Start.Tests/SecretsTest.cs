/*
 * Logs in once with a code from a letter and once with a password, then searches for address,
 * password, code and tokens in all that the game has left behind. That is the files in its folder,
 * the recorded log and what went to the crash reporter. The secrets are collected on the way, and
 * the search comes after the game is closed. Several checks make sure that there was something to
 * search.
 */
using System.Text.RegularExpressions;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.CrashReports;
using Lexaloo.Game;

namespace Lexaloo.Tests;

/// <summary>What players type to log in, and what they get for it, is in no file, log or crash report.</summary>
public sealed partial class SecretsTest : IDisposable
{
    private const string Address = "ann@example.com";
    private const string Password = "correct horse";

    private readonly RecordedLog _log = new();
    private readonly TestGame _game = new();
    private readonly CrashReport _crashes = new();

    /// <summary>
    /// The reporter is static, so it is set before the game opens and taken away in Dispose, else
    /// later tests would write into this one.
    /// </summary>
    public SecretsTest() => CrashReporter.Instance = _crashes;

    private static LoginManager Login => ModelRoot.Instance!.LoginManager;

    [Fact]
    public void No_login_leaves_a_secret_behind()
    {
        _game.Open();
        TypeAddress();
        _game.Until(() => _game.Stage.Has("Code"));
        _game.Stage.Run(0.5f);
        // The newest letter is the one just asked for; its first six digits in a row are the code.
        var code = Code().Match(_game.Letters[^1].Text).Value;
        _game.Stage.Type(code);
        _game.Until(() => Login.IsLoggedIn.Value);
        var tokens = new List<string> { Login.IrvoToken! };

        // Written straight into the database, as a hash, so that the second login can go by
        // password. There is no condition, so it holds for each account.
        _game.Backend.Do(call => call.Data.Run($"update accounts set password = {Secrets.HashPassword(Password)}"));
        var loggingOut = Login.Logout();
        _game.Until(() => loggingOut.IsCompleted);
        TypeAddress();
        _game.Tap("LoginPromptAuthCode/Password");
        _game.Tap("LoginEmailPassword/Password");
        _game.Stage.Type(Password);
        _game.Stage.Tap("Submit/Button");
        _game.Until(() => Login.IsLoggedIn.Value);
        // Each login may give another token, so both are kept for the search.
        tokens.Add(Login.IrvoToken!);
        // What the back end tells of the player is written a while after it has come.
        _game.Until(() => ModelRoot.Instance!.UserManager.CurrentUserProfile.Value?.Email == Address);

        _game.Close();
        // Without a stored profile the search could pass just because nothing had been written.
        Assert.Contains(Directory.EnumerateFiles(_game.Folder, "*", SearchOption.AllDirectories), static file =>
            Path.GetFileName(file).StartsWith("ProfileManager", StringComparison.Ordinal)
        );
        string[] written =
        [
            .. Directory.EnumerateFiles(_game.Folder, "*", SearchOption.AllDirectories).Select(File.ReadAllText),
            .. _log.Messages.Select(message => $"{message.Message} {message.Exception}"),
            .. _crashes.Written,
        ];
        Assert.NotEmpty(_log.Messages);
        Assert.NotEmpty(_crashes.Written);
        // Letter case is ignored, so an address or token written in capitals is found too.
        foreach (var secret in tokens.Append(Address).Append(Password))
            Assert.DoesNotContain(written, text => text.Contains(secret, StringComparison.OrdinalIgnoreCase));
        // Longer numbers, such as times, have its digits in them by chance.
        Assert.DoesNotContain(written, text => Regex.IsMatch(text, $@"(?<!\d){code}(?!\d)"));
    }

    /// <summary>
    /// The game ends while reporter and log are still there for it.
    /// </summary>
    public void Dispose()
    {
        _game.Dispose();
        CrashReporter.Instance = null;
        _log.Dispose();
    }

    /// <summary>
    /// Expects the sheet with the ways to log in, as it is at the first start and after logging
    /// out.
    /// </summary>
    private void TypeAddress()
    {
        _game.Tap("Sheet/Email");
        _game.Tap("Address");
        _game.Stage.Type(Address);
        _game.Stage.Tap("Submit/Button");
    }

    [GeneratedRegex(@"\d{6}")]
    private static partial Regex Code();

    private sealed class CrashReport : ICrashReporter
    {
        public List<string> Written { get; } = [];

        /// <summary>
        /// Details are written as pairs of key and value, so a secret in either of them is found.
        /// </summary>
        public void LeaveBreadcrumb(string title, IReadOnlyDictionary<string, object?>? details) =>
            Written.Add($"{title} {string.Join(' ', details ?? new Dictionary<string, object?>())}");

        /// <summary>
        /// The full text includes inner exceptions, where a secret could hide as well.
        /// </summary>
        public void LogHandledException(Exception e) => Written.Add(e.ToString());
    }
}
