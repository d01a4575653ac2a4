using Brisko.Core.Util;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Clubs;
using Lexaloo.Common.Identifiers;
using Lexaloo.People;
using Lexaloo.Simulation.Words;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;
using BackendClubs = Lexaloo.Backend.Clubs;

namespace Lexaloo.Tests.Clubs;

/// <summary>The app of a player, and others at the back end whom he meets in clubs.</summary>
public abstract class ClubsTest : IDisposable
{
    private readonly Action<TestApp>? _makeManagers;

    /// <param name="addFeatures">Further ones that the test needs.</param>
    /// <param name="makeManagers">Those that must be there when the player logs in.</param>
    protected ClubsTest(
        Action<ManagerTable>? addFeatures = null,
        Action<TestApp>? makeManagers = null,
        BackendContent? content = null
    )
    {
        _makeManagers = makeManagers;
        App = new TestApp(
            table =>
            {
                addFeatures?.Invoke(table);
                table
                    .AddAllBelowFeatures()
                    .AddLeaderboards()
                    .Add(static _ => new DictionaryFolder(
                        Path.Combine(Repository.Root, "artifacts/content/dictionaries")
                    ))
                    .AddClubs();
            },
            content: content
        );
        Start();
    }

    protected TestApp App { get; private set; }

    protected HqxId Self { get; private set; }

    protected GuildsManager Guilds => App.Get<GuildsManager>();

    protected GuildsUIManager Flows => App.Get<GuildsUIManager>();

    public void Dispose()
    {
        App.Dispose();
        GC.SuppressFinalize(this);
    }

    protected void Restart()
    {
        App = App.Restart();
        Start();
    }

    private protected static Club Club(Call call, GuildModel guild) => BackendClubs.Find(call, guild.GuildId)!;

    protected HqxId NewPlayer(string name)
    {
        HqxId player = default;
        App.Backend.Do(call =>
        {
            player = call.Feature<Accounts>().Create(call);
            call.Feature<Players>().Add(call, player, name, new(), new());
        });
        return player;
    }

    protected GuildModel Found(string name)
    {
        Wait(Guilds.CreateGuildAsync(name, "We like ants", GuildInviteStatus.Open, "bee", "DE"));
        return Guilds.CurrentGuild!;
    }

    protected GuildId FoundElsewhere(GuildInviteStatus door, string name = "Bees")
    {
        GuildId id = default;
        var founder = NewPlayer($"{name}Founder");
        App.Backend.Do(call =>
        {
            var club = BackendClubs.Found(call, name, new() { InviteStatus = new(door) }, "bee", "ZZ");
            BackendClubs.Join(call, club, founder, isFounder: true);
            id = club.Id;
        });
        return id;
    }

    protected GuildModel Fetch(GuildId id) => App.Wait(Guilds.FetchGuildFullAsync(id));

    protected GuildModel Join(GuildId id)
    {
        Wait(Guilds.RequestToJoinGuildAsync(Fetch(id), JoinSource.Search));
        return Guilds.CurrentGuild!;
    }

    protected void Wait(Task task)
    {
        App.Until(() => task.IsCompleted);
        task.GetAwaiter().GetResult();
    }

    private void Start()
    {
        _ = new SceneObject("DialogRoot", box: false);
        _ = (Flows, App.Get<GuildsLeaderboardManager>(), App.Get<GuildsDailyPuzzleManager>());
        _makeManagers?.Invoke(App);
        // The shields.
        _ = App.Get<ExternalAssetManager>();
        Self = App.Play();
        App.Run(1);
        App.Until(() => Guilds.HasCompletedInitialGuildFetch.Value);
    }
}
