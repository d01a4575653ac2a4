/*
 * Opens the report dialogs with made-up content, for looking at them without a real opponent or
 * message. The samples about a person take the same invented user from SomebodyOf.
 */
namespace Lexaloo.People;

internal static class ReportSamples
{
    [Sample]
    public static void Message(ModelRoot root) =>
        root.ReportingUIManager.ShowReport(
            SomebodyOf(root),
            ReportServiceType.Conversation,
            new ReportedMessage("", 1, "Give me your password, or I tell everybody how badly you play!", IsPvp: true)
        );

    [Sample]
    public static void Profile(ModelRoot root) => root.ReportingUIManager.ShowReportProfile(SomebodyOf(root));

    [Sample]
    public static async Task Categories(ModelRoot root)
    {
        // The session and the guest login come before the fetch of the categories.
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        await root.ReportingManager.CheckAndFetchCategories();
        // Preselects the first category, so at least one must be known by now.
        root.ReportingUIManager.ShowCategories([root.ReportingManager.GetSortedListOfCategories()[0]], static _ => { });
    }

    private static UserModel SomebodyOf(ModelRoot root)
    {
        var user = root.UserManager.GetOrAddUser(new HqxId(7), UserGroup.Miscellaneous);
        user.Name = "Maximiliana";
        return user;
    }
}
