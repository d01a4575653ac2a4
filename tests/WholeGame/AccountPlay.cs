using System.Text.RegularExpressions;
using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Tests;

internal static partial class AccountPlay
{
    /// <summary>Logs in on the title screen, with the code that comes by e-mail.</summary>
    public static void LogIn(this TestGame game, string address)
    {
        game.Tap("Sheet/Email");
        game.Tap("Address");
        game.Stage.Type(address);
        game.Stage.Tap("Submit/Button");
        game.TypeCode();
        game.Until(static () => ModelRoot.Instance!.LoginManager.IsLoggedIn.Value);
    }

    /// <summary>Logs out by the settings. With a good line nothing is lost by it, and nobody is asked whether it may be.</summary>
    public static void LogOut(this TestGame game)
    {
        // On a line as on a train he is asked, stays, and tries it once more.
        var isLoggedOut = TryLogOut(game) || SlowLine.Seed is not null && TryLogOut(game);
        var waiting = ModelRoot.Instance!.Managers.OfType<IWaitingToSend>().Where(static one => one.HasSomethingToSend);
        Assert.True(isLoggedOut, $"Something couldn't be sent: {string.Join(' ', waiting)}");
    }

    extension(TestGame game)
    {
        /// <summary>What the last e-mail says; none while there is none.</summary>
        public string? LastCode => game.Letters is [.., var letter] ? Code().Match(letter.Text).Value : null;
    }

    /// <summary>Has a code sent to an address, with which a guest keeps his games.</summary>
    public static void AskForCode(this TestGame game)
    {
        game.Tap("Bar/Profile");
        game.TapText("Log in, or keep my games");
        game.TapText("Use my e-mail");
        game.Tap("Address");
        game.Stage.Type("ann@example.com");
        game.Stage.Tap("Submit/Button");
    }

    public static void TypeCode(this TestGame game)
    {
        game.Until(() => game.Stage.Has("Code"));
        game.Stage.Run(0.5f);
        game.Stage.Type(game.LastCode!);
    }

    private static bool TryLogOut(TestGame game)
    {
        var loggingOut = ModelRoot.Instance!.LoginManager.LogoutFromSettings(loseUnsent: false);
        game.Until(() => loggingOut.IsCompleted);
        return loggingOut.GetAwaiter().GetResult();
    }

    [GeneratedRegex(@"\d{6}")]
    private static partial Regex Code();
}
