using Lexaloo.App;
using Lexaloo.Client.Gallery;
using Lexaloo.Common.Events;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.People;
using Lightbox;

namespace Lexaloo.Tests.Gallery;

/// <summary>
/// Looks whether people are still seen once a block keeps them apart from the player. Whatever shows people asks
/// <see cref="UserManager.FindInSight"/> or <see cref="UserManager.IsApartFrom"/>, or it stands here with the reason why not.
/// </summary>
internal static class Apart
{
    /// <summary>Where they stay, by a part of the path.</summary>
    private static readonly (string Path, string Why)[] Exceptions =
    [
        ("GameboardRoot/", "The game rests from the next news on, and its board is closed."),
        ("/StartOfGame", "The same."),
        ("Result/", "The same."),
        ("/WordsPlayedDictionary/", "The same."),
        ("/ChatScreen/", "The talk goes with its game."),
        ("/ChatSafety/", "The same."),
        ("/OpponentProfile", "It was open before, and has no way to a game any more."),
        ("/OpponentPortrait/", "The same."),
        ("/PlayerCards/", "The same."),
        ("/CreateGameDialog/", "It was open before, and the back end begins no such game."),
        ("/MatchDialog/", "It was open before. Nothing leads there any more."),
        ("/MatchCell/", "It stands in no list any more."),
        ("/StartGameDialog/", "Only practice partners greet who is new."),
        ("/ClubMembersPanel/", "Both stay in their club, and one can remove the other."),
        ("/ClubMemberMenu/", "The same."),
        ("/ClubSuccessors/", "The same."),
        ("/ChatSystemMessage", "What happens in a club is told to all."),
        ("/ClubChatRequest", "The back end tells of no such request."),
        ("/ClubInvite/", "The back end tells of no such invitation."),
        ("ReportAbuse/", "It is about somebody whom the player has chosen."),
        ("/StandardDialog/", "The same."),
    ];

    /// <summary>Who is seen, without those who may stay.</summary>
    public static HashSet<HqxId> FindPeople(SampleStage sample) =>
        [.. Seen(sample).Select(static one => one.User.HqxId)];

    /// <summary>A line for each of these people who is still seen by whom he has blocked, or who has blocked him.</summary>
    public static IEnumerable<string> FindSeen(string address, HashSet<HqxId> people) =>
        people.Count == 0
            ? []
            : [.. FindSeen(address, people, SeparateByThem), .. FindSeen(address, people, SeparateByPlayer)];

    private static string[] FindSeen(
        string address,
        HashSet<HqxId> people,
        Action<UserManager, HashSet<HqxId>> separate
    )
    {
        using var sample = new SampleStage(Device.Phone375, "en");
        // Before anything of the sample shows, and again whenever its own back end has said otherwise.
        var events = new EventSubscriptions();
        var users = ModelRoot.Instance!.UserManager;
        events.Add<CurrentUserHqxDataLoadedEvent>(Separate);
        events.Add<CurrentUserGamesFetchUpdatedEvent>(Separate);
        events.Add<BlockedUsersUpdatedEvent>(Separate);
        events.Add(Separate, users.CurrentUserObservable);
        sample.Show(address);
        var seen = Seen(sample).Where(one => people.Contains(one.User.HqxId)).Select(static one => one.Where);
        // People who were made up before anybody logs in are apart from nobody.
        string[] lines = users.CurrentUser is null ? [] : [.. seen.Distinct()];
        events.End();
        return lines;

        void Separate()
        {
            if (users.CurrentUser is not null)
                separate(users, people);
        }
    }

    private static void SeparateByThem(UserManager users, HashSet<HqxId> people) =>
        users.CurrentUser!.UserData.BlockedByUsers = [.. people];

    private static void SeparateByPlayer(UserManager users, HashSet<HqxId> people)
    {
        foreach (var id in people)
            users.GetOrAddUser(id, UserGroup.BlockedUser);
    }

    private static IEnumerable<(UserModel User, string Where)> Seen(SampleStage sample)
    {
        var roots = sample.Stage.Stage.Roots;
        var faces =
            from face in roots.SelectMany(static root => root.Below<UserViewModel>())
            where face is { IsOn: true, UserModel.IsCurrentUser: false }
            // Of whom the player has blocked it is a question mark.
            where !face.UserModel!.IsInGroup(UserGroup.BlockedUser)
            select (User: face.UserModel!, face.Object, Says: "The face of " + face.UserModel!.DisplayName);
        var known = ModelRoot.Instance!.UserManager.Model.UsersByHqxId.Values.ToList();
        var names =
            from text in roots.SelectMany(static root => root.Below<TextGraphic>())
            from user in known
            where Names(text.Text, user.DisplayName)
            select (User: user, text.Object, Says: $"\"{text.Text}\"");
        return from one in faces.Concat(names)
            where one.Object.IsShown && IsSomebody(one.User)
            where !Array.Exists(Exceptions, exception => one.Object.Path.Contains(exception.Path))
            select (one.User, $"{one.Says} is seen at {one.Object.Path}");
    }

    /// <summary>As a whole word.</summary>
    private static bool Names(string text, string name) =>
        !string.IsNullOrWhiteSpace(name)
        && text.IndexOf(name, StringComparison.Ordinal) is >= 0 and var at
        && (at == 0 || !char.IsLetter(text[at - 1]))
        && (at + name.Length == text.Length || !char.IsLetter(text[at + name.Length]));

    /// <summary>Guests and opponents on ladders belong to the game, and nobody blocks them.</summary>
    private static bool IsSomebody(UserModel user) => !user.IsBot || user.IsPartner;
}
