/*
 * Checks that what three earlier players left on their devices and in their back ends, and what
 * members.txt and features.txt remember, still works with the present code. The constructor
 * unpacks stored.zip into a temporary folder that Dispose deletes, so a test may move and change
 * its copy. ReadModels turns the files of a device into JSON, FindGone compares two such trees and
 * yields the names of what is lost, and AssertNone fails with those that MayGo doesn't excuse.
 * Remember_what_this_version_stores writes the two lists that the other tests read.
 */
using System.Globalization;
using System.IO.Compression;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Json;
using Lexaloo.Game;
using Lexaloo.Ui;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

/// <summary>
/// Whoever has played a version of 28 December 2026 goes on with this one. Three such players lie in stored.zip, each as he
/// has left the game, with his back end.
/// </summary>
public sealed class UpdateTest : IDisposable
{
    private const string WayOut = "src/App/Storage/README.md says how to do it without a loss.";

    /// <summary>
    /// Lies in the repository itself, so that the lists written by
    /// Remember_what_this_version_stores are the ones that the tests read next.
    /// </summary>
    private static readonly string Here = Path.Combine(Repository.Root, "tests/Client.Promises.Tests/Updates");

    /// <summary>What is in the folders and nobody misses, such as a season that is over, or a switch that changed nothing.</summary>
    private static readonly string[] MayGo =
    [
        "ChallengesManager.ChallengeMap",
        "DiscoverManager.DiscoverCandidateIds",
        "ExvoManager.Results.lxo3_irvo_post_auth_engine.variables.update_email_enabled",
        "ExvoManager.Results.lxo3_store_tab_updates.variables.enabled",
        // Of a game with somebody who has resigned.
        "LocalNotificationManager.Reminders",
        "RUXManager",
        "SoloChallengeUIManager.DesperateBuyDailyDateTime",
        "SoloChallengeUIManager.WatchToEarnDesperateBuyDailyCount",
        "UserManager.CachedUserResponses",
        "UserManager.CurrentUser.UserData.recent_opponents",
    ];

    /// <summary>What waits for a connection, and is gone once it has arrived.</summary>
    private static readonly string[] OnItsWay =
    [
        "EconomyManager.PendingInventoryUseRequests",
        "GamesManager/100001.HasUntoldHelper",
        "IAPManager.PurchasesOnTheirWay",
        "Outbox.Errands",
        "RemoteStorageManager.Model.Domain.Purchases.onTheirWay",
    ];

    /// <summary>
    /// The order is that of the text which
    /// A_player_finds_all_that_he_had_and_nothing_that_he_has_seen expects: coins first, boxes
    /// last. Whoever adds or moves one has to change the expected texts, too.
    /// </summary>
    private static readonly Belonging[] Shown =
    [
        Belonging.Coins,
        Belonging.Clues with
        {
            Name = "clues",
        },
        Belonging.Games,
        Belonging.Keys,
        Belonging.Pages,
        Belonging.TilePieces,
        Belonging.Tickets,
        Belonging.Boxes,
    ];

    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    /// <summary>
    /// xUnit makes a new instance for each test and each set of its data, so none finds a folder
    /// that another has moved or changed.
    /// </summary>
    public UpdateTest() => ZipFile.ExtractToDirectory(Path.Combine(Here, "stored.zip"), _folder);

    private static string MembersFile => Path.Combine(Here, "members.txt");

    private static string FeaturesFile => Path.Combine(Here, "features.txt");

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void What_is_stored_on_a_device_is_still_read()
    {
        // Compares names alone, and so also catches a member that none of the three players
        // happens to have stored.
        AssertNone(
            File.ReadAllLines(MembersFile).Except(StoredMembers.Names),
            "Players have this on their devices under the names of its manager and member, and would lose it"
        );
        var models = StoredMembers.Models;
        // Each stored model is read into its type and written again, and what the copy lacks is
        // gone. A name with a slash, such as "GamesManager/100001", is a game, the others are
        // looked up by name. Where no type is found the copy is null, and FindGone yields the name
        // of the whole model.
        AssertNone(
            from player in Directory.GetDirectories(_folder)
            from stored in ReadModels(Path.Combine(player, "device"))
            let type = stored.Key.Contains('/') ? typeof(GameModel) : models.GetValueOrDefault(stored.Key)
            from gone in FindGone(stored.Key, stored.Value, type is null ? null : Restore(type, stored.Value))
            select gone,
            "Players have this on their devices, and it isn't read any more"
        );
    }

    [Fact]
    public void Tables_grow_to_those_of_a_new_back_end()
    {
        var features = Lexaloo.Backend.Features.Make().ToList();
        // How many steps the present code knows for each feature, by the name of its type.
        // Renaming such a type therefore looks like losing its steps.
        var steps = features.ToDictionary(
            static feature => feature.GetType().Name,
            static feature => feature.Schema.Count
        );
        var file = Path.Combine(_folder, "player3/backend", LocalBackend.DataName);
        // Others have played a later version, with more features.
        using (var later = new Database(file))
            foreach (var name in File.ReadAllLines(FeaturesFile).Except(steps.Keys))
                later.Run($"insert or ignore into steps values ({name}, 1)");
        // Keeps the exception for later, because the check of the steps names the features at
        // fault, which tells more than a failure to open.
        var error = Record.Exception(() => DataFile.Open(file, features).Dispose());
        using var data = new Database(file);
        // More steps done than the code has means that some were removed. A feature that only
        // features.txt knows got a row with 1 step above and counts as 0 here, and as 0 < 1 it is
        // reported. Three done of four known pass, since the fourth may still be taken.
        AssertNone(
            data.All($"select feature, done from steps", static row => (Name: row.GetString(0), Done: row.GetInt32(1)))
                .Where(step => steps.GetValueOrDefault(step.Name) < step.Done)
                .Select(static step => step.Name),
            "Players have taken steps of these features that there aren't any more"
        );
        Assert.Null(error);
        // A new database takes all steps at once, the player's took some of them earlier. Where an
        // old step was edited, the text of its table differs between the two. Only what the
        // player's has and the fresh one lacks is reported.
        using var fresh = DataFile.Open(null, features);
        AssertNone(
            TablesOf(data).Except(TablesOf(fresh)),
            "A step that players have taken was changed. Put it back, and append another. They have"
        );
    }

    /// <param name="time">Soon after he left.</param>
    /// <param name="has">What he is shown of it.</param>
    /// <param name="news">The dialogs that greet him.</param>
    [Theory]
    [InlineData(
        "player1",
        "2026-03-25T08:00Z",
        "270 coins, 3 clues, 18 games, 210 keys, 10 pages, 7 pieces of tile styles, 7 tickets, 15 boxes"
    )]
    [InlineData(
        "player2",
        "2026-04-08T20:15Z",
        "70 coins, 0 clues, 14 games, 150 keys, 0 pages, 6 pieces of tile styles, 7 tickets, 5 boxes"
    )]
    [InlineData(
        "player3",
        "2026-03-24T19:50Z",
        // As the connection was lost he has bought 100 coins, paid 30 for a clue, and used one.
        "100 coins, 2 clues, 22 games, 110 keys, 0 pages, 3 pieces of tile styles, 8 tickets, 11 boxes",
        "StorePurchaseSuccessDialogViewModel",
        "StorePurchaseSuccessDialogViewModel"
    )]
    public void A_player_finds_all_that_he_had_and_nothing_that_he_has_seen(
        string player,
        string time,
        string has,
        params string[] news
    )
    {
        using var game = new TestGame(
            time: DateTimeOffset.Parse(time, CultureInfo.InvariantCulture),
            data: Path.Combine(_folder, player, "backend")
        );
        var device = Path.Combine(_folder, player, "device");
        // Read now, since the folder is moved and its files are rewritten below.
        var before = ReadModels(device);
        // Directory.Move demands that its target doesn't exist yet.
        Directory.Delete(game.Folder);
        Directory.Move(device, game.Folder);
        // The stored files name a fixed address, which must become that of this test's back end
        // before the game opens and reads them.
        foreach (var file in Directory.GetFiles(game.Folder, "*.db", SearchOption.AllDirectories))
            File.WriteAllText(file, File.ReadAllText(file).Replace("http://back.end/", game.Backend.Address));
        game.Open();
        game.UntilHome();
        // The back end may know of more than the device.
        game.Until(() => Has() == has);
        // The wait above ends at the first moment at which the text fits. Checking again once all
        // is settled shows that it stays so.
        game.Settle();
        Assert.Equal(has, Has());

        var dialogs = ModelRoot.Instance!.DialogManager;
        var seen = new List<string>();
        // Leaves late dialogs time to appear before they are counted.
        game.Stage.Run(10);
        game.Settle();
        while (dialogs.HasDialogs)
        {
            // Notes the type of the topmost dialog, then steps back from it to reach the next. The
            // order of the names counts, and a player without news must meet no dialog.
            seen.Add($"{dialogs.DialogStack.TopDialog.Value!.ViewModel!.GetType().Name}");
            game.Back();
            game.Settle();
        }
        Assert.Equal(news, seen);
        // The files are read only after the game has closed, when it no longer writes to them.
        game.Close();
        var after = ReadModels(game.Folder);
        // Other numbers and texts are no loss, but a member that is missing, a list that went from
        // 3 entries to 2, or a true that became false is. The entries of a list aren't compared.
        // What OnItsWay names may go here, though not in the test that only reads and writes the
        // models.
        AssertNone(
            before
                .SelectMany(model => FindGone(model.Key, model.Value, after.GetValueOrDefault(model.Key)))
                .Except(OnItsWay),
            "Since the game was opened, players have lost"
        );

        static string Has() =>
            string.Join(", ", Shown.Select(static one => $"{one.Shown!(ModelRoot.Instance!)} {one.Name}"));
    }

    /// <summary>For a version that has gone out.</summary>
    [Fact(Explicit = true)]
    public void Remember_what_this_version_stores()
    {
        // Ordinal order is the same under every culture, so the list changes only where the names
        // do.
        File.WriteAllLines(MembersFile, StoredMembers.Names.Order(StringComparer.Ordinal));
        // Features without steps are left out, because Tables_grow_to_those_of_a_new_back_end
        // gives each name that the code no longer has one step, and would report the removal of a
        // feature that stored nothing.
        File.WriteAllLines(
            FeaturesFile,
            Lexaloo
                .Backend.Features.Make()
                .Where(static feature => feature.Schema.Count > 0)
                .Select(static feature => feature.GetType().Name)
                .Order(StringComparer.Ordinal)
        );
    }

    private static void AssertNone(IEnumerable<string> found, string why)
    {
        // An entry of MayGo excuses whatever begins with it: "RUXManager" covers all members of
        // that model, and also any longer name with the same beginning. Distinct names a loss
        // once, though several players share it.
        string[] all = [.. found.Where(static name => !MayGo.Any(name.StartsWith)).Distinct()];
        Assert.True(all.Length == 0, $"{why}: {string.Join(", ", all)}. {WayOut}");
    }

    private static JObject Restore(Type type, JObject stored)
    {
        // Needs a constructor without parameters. The result of TryFill isn't looked at: a member
        // that wasn't read shows by its absence, or by its default, once the model is written with
        // the same settings.
        var model = Activator.CreateInstance(type)!;
        LexaJsonSerializer.TryFill(model, $"{stored}", LexaJsonSerializer.LocalStorageSettings);
        return JObject.Parse(JsonConvert.SerializeObject(model, LexaJsonSerializer.LocalStorageSettings));
    }

    /// <summary>
    /// The text of each definition belongs to the entry, so a changed column counts as much as a
    /// missing table. SQLite keeps no text for the indexes it makes by itself, and these are left
    /// out.
    /// </summary>
    private static List<string> TablesOf(Database data) =>
        data.All($"select name, sql from sqlite_master where sql is not null", static row => $"{row[0]}: {row[1]}");

    private static Dictionary<string, JObject> ReadModels(string device)
    {
        // The path below this folder, without its ending and with "/" on every system, is the name
        // of the model: "GamesManager/100001.db" becomes "GamesManager/100001". The names in MayGo
        // and OnItsWay begin in the same way.
        var folder = Path.Combine(device, "localstorage");
        return Directory
            .GetFiles(folder, "*.db", SearchOption.AllDirectories)
            .ToDictionary(
                file => Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/'),
                static file => JObject.Parse(File.ReadAllText(file))
            );
    }

    /// <returns>What isn't there any more, lists that have become shorter, and what isn't true any more.</returns>
    private static IEnumerable<string> FindGone(string name, JToken old, JToken? now) =>
        (old, now) switch
        {
            (JObject, JObject) => ((JObject)old)
                .Properties()
                .SelectMany(member => FindGone($"{name}.{member.Name}", member.Value, now[member.Name])),
            (JArray was, JArray { Count: var count }) when count >= was.Count => [],
            (JValue { Value: not true }, JValue) or (JValue, JValue { Value: true }) => [],
            _ => [name],
        };
}
