using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Clubs;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Home;
using Lexaloo.People;
using Lexaloo.Solo;
using Lexaloo.Store;
using Lexaloo.Ui;

namespace Lexaloo.Client;

/// <summary>Everything the game has, a line each.</summary>
internal static class Features
{
    public static void Add(ManagerTable table)
    {
        table.AddLogin();
        table.AddNavigation();
        table.AddSharedLinks();
        table.AddRealTime();
        table.AddRemoteStorage();
        table.AddPlayers();
        table.AddSettings();
        table.AddGames();
        table.AddConversations();
        table.AddInbox();
        table.AddGameboard();
        table.AddSuggestions();
        table.AddStreaks();
        table.AddProfiles();
        table.AddPracticePartners();
        table.AddTileStyles();
        table.AddWallet();
        table.AddPowerups();
        table.AddRewards();
        table.AddStickers();
        table.AddChallenges();
        table.AddEventCards();
        table.AddGoals();
        table.AddDialogs();
        table.AddOnboarding();
        table.AddTooltips();
        table.AddPopups();
        table.AddIntroductions();
        table.AddConfig();
        table.AddPointers();
        table.AddSounds();
        table.AddRemotePictures();
        table.AddExperiments();
        table.AddAnalytics();
        table.AddThemes();
        table.AddUpdates();
        table.AddReviews();
        table.AddPerformance();
        table.AddPages();
        table.AddSafety();
        table.AddTerms();
        table.AddChat();
        table.AddNotices(new DesktopNotificationPlatform());
        table.AddNotifications();
        table.AddInboxScreens();
        table.AddNews();
        table.AddMonthReports();
        table.AddReports();
        table.AddSettingsScreens();
        table.AddLoginScreens();
        table.AddFriends();
        table.AddSocialConnect();
        table.AddEditions();
        table.AddLeaderboards();
        table.AddClubs();
        table.AddGamesList();
        table.AddAfterTurn();
        table.AddOfflineMode();
        table.AddWords();
        table.AddBoard();
        table.AddDictionary();
        table.AddHome();
        table.AddSessions();
        table.AddAttribution();
        table.AddStore();
        table.AddDailyCalendar();
        table.AddEnergy();
        table.AddSoloChallenge();
        table.AddLegendaryLadder();
        table.AddDailyChallenge();
        table.AddEventsTab();
        table.AddMatchOfTheDay();
        table.AddSuperScore();
        table.AddRace();
        table.AddTower();
        table.AddCrosswords();
        table.AddWordSearch();
        table.AddWordWheel();
    }
}
