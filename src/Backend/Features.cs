namespace Lexaloo.Backend;

/// <summary>Everything the back end does, a line each.</summary>
internal static class Features
{
    public static IEnumerable<IBackendFeature> Make() =>
        [
            new Health(),
            new StatusPage(),
            new Schedule(),
            new Repeats(),
            new Accounts(),
            new EmailProofs(),
            new Logins(),
            new Players(),
            new Photos(),
            new ProfileRequests(),
            new ContentFiles(),
            new Settings(),
            new Flags(),
            new Documents(),
            new Portraits(),
            new GameStore(),
            new GameBook(),
            new GameRequests(),
            new MoveRequests(),
            new Partners(),
            new Presence(),
            new Conversations(),
            new BadWords(),
            new Stickers(),
            new Wallet(),
            new Packages(),
            new InventoryRequests(),
            new Orders(),
            new DeviceStore(),
            new PurchaseRequests(),
            new PurchaseFacts(),
            new PlayFacts(),
            new Statistics(),
            new Suggestions(),
            new Friends(),
            new Leaderboards(),
            new WeeklyBoard(),
            new Blocks(),
            new BlockedPage(),
            new Reports(),
        ];
}
