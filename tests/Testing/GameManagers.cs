using System.Reflection;
using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

public static class GameManagers
{
    /// <summary>Everything below the features, for tests of screens. Managers are made only when something needs them.</summary>
    public static ManagerTable AddAllBelowFeatures(this ManagerTable table)
    {
        table.AddLogin();
        table.AddLinks();
        table.AddSharedLinks();
        table.AddRealTime();
        table.AddRemoteStorage();
        table.AddPlayers();
        table.AddSettings();
        table.AddGames();
        table.AddTileStyles();
        table.AddWallet();
        table.AddConversations();
        table.AddInbox();
        table.AddNotices(new DesktopNotificationPlatform());
        table.AddGameboard();
        table.AddPowerups();
        table.AddRewards();
        table.AddStickers();
        table.AddChallenges();
        table.AddEventCards();
        table.AddEnergy();
        table.AddSuggestions();
        table.AddStreaks();
        table.AddWords();
        table.AddPracticePartners();
        table.AddExperiments();
        table.AddAnalytics();
        table.AddNavigation();
        table.AddDialogs();
        table.AddSharing();
        table.AddOnboarding();
        table.AddTooltips();
        table.AddPopups();
        table.AddIntroductions();
        table.AddPointers();
        table.AddSounds();
        table.AddRemotePictures();
        return table;
    }

    /// <summary>All features of the project to which a type belongs, as a screen may need any of them.</summary>
    public static ManagerTable AddFeaturesBeside<T>(this ManagerTable table)
    {
        var features =
            from type in typeof(T).Assembly.GetTypes()
            where type is { IsAbstract: true, IsSealed: true, IsPublic: true }
            from method in type.GetMethods(BindingFlags.Public | BindingFlags.Static)
            where method.GetParameters() is [{ ParameterType: var given }] && given == typeof(ManagerTable)
            select method;
        foreach (var add in features)
            add.Invoke(null, [table]);
        return table;
    }
}
