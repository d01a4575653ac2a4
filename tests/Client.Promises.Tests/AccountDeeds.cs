using Lexaloo.App;
using Lexaloo.Client.Gallery;
using Lexaloo.Game;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>What a player tells of himself, and how he wants the game.</summary>
internal static class AccountDeeds
{
    public const string Name = "Wordsmith of York";

    public static readonly Deed[] All =
    [
        new("a name", WriteName, Deeds.Tap("EditProfile/Save"), (Belonging.OwnName, 1)),
        new("a country", ChooseCountry, Deeds.Tap("EditProfile/Save"), (Belonging.Country, 1)),
        // Without an answer he is asked to enter the code again.
        new("an address", WriteAddress, static game => game.TypeCode(), (Belonging.Address, 1)) { Waits = true },
        new("a language", OpenLanguages, Deeds.Tap("SettingsEditLanguageCell_03"), (Belonging.Languages, 1))
        {
            Return = LeaveLanguages,
        },
        Switch("notices of messages", "When somebody writes", Belonging.ChatNotices, -1),
        Switch("personal ads", "Personalized ads", Belonging.PersonalAds, 1) with
        {
            Door = Door.OfferWall,
        },
        Switch("tile styles hidden", "Show tile styles", Belonging.ShownStyles, -1),
    ];

    private static ModelRoot Root => ModelRoot.Instance!;

    private static Deed Switch(string name, string words, Belonging what, int change) =>
        new(name, game => OpenSetting(game, words), game => game.TapText(words), (what, change));

    private static void OpenProfile(TestGame game)
    {
        Deeds.Begin(game);
        game.Tap("Bar/Profile");
    }

    private static void WriteName(TestGame game)
    {
        OpenProfile(game);
        game.TapText("Edit");
        game.Tap("UserName/Input");
        foreach (var _ in Root.UserManager.CurrentUser!.Name!)
            game.Stage.Press(Key.Backspace);
        game.Stage.Type(Name);
    }

    private static void ChooseCountry(TestGame game)
    {
        OpenProfile(game);
        game.TapText("Edit");
        Deeds.ScrollTo(game, "Country", "EditProfile/Panel");
        game.Tap("Country/Choose");
        game.TapText("Albania");
        game.TapText("Done");
        game.Until(() => game.Stage.CanTap("EditProfile/Save"));
    }

    private static void WriteAddress(TestGame game)
    {
        Deeds.Begin(game);
        game.AskForCode();
        game.Until(() => game.Stage.Has("Code"));
    }

    private static void OpenLanguages(TestGame game)
    {
        OpenSetting(game, "Languages");
        game.TapText("Languages");
    }

    /// <summary>While he chooses nothing is sent.</summary>
    private static void LeaveLanguages(TestGame game)
    {
        // The notice that he is offline may lie above.
        for (; game.Stage.Has("SettingsEditLanguageCell_03"); game.Settle())
            game.Back();
    }

    private static void OpenSetting(TestGame game, string words)
    {
        OpenProfile(game);
        game.Tap("MyProfile/Settings");
        Deeds.ScrollTo(game, words, "SettingsScreen/Panel");
    }
}
