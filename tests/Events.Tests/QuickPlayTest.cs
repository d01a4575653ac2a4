using Lexaloo.App;
using Lexaloo.Common.Time;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.People;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

/// <summary>Quick play stands among the games while its event runs and the player has a ticket.</summary>
public sealed class QuickPlayTest : IDisposable
{
    private const int Recharge = 600;

    private readonly TestApp _app = new(static table =>
        table
            .AddAllBelowFeatures()
            .AddFeaturesBeside<LeaderboardsManager>()
            .AddFeaturesBeside<QuickPlayEventsUIManager>()
    );

    public void Dispose() => _app.Dispose();

    [Fact]
    public void It_is_offered_to_whoever_can_play_and_gone_with_its_event()
    {
        var quickPlay = _app.Get<QuickPlayEventsManager>();
        var offer = _app.Get<QuickPlayEventsUIManager>();
        _app.Answers.Answer(
            "get_users_challenges_classic",
            $"{new JObject { ["challenges"] = new JArray { Event(lasts: 2 * Recharge) } }}"
        );
        _app.Play();
        _app.Run(1);
        Assert.Equal((false, 0), (quickPlay.IsEventEnabled, offer.Items.Count));

        _app.Choose(ExvoOptimizations.QuickPlayEvents, ("enabled", "true"), ("energy_recharge_rate", $"{Recharge}"));
        quickPlay.OnEvent(new ChallengesUpdatedEvent([]));
        _app.Get<EnergyManager>()
            .UpdateEnergyWithServerResponse(
                new()
                {
                    Energies = new()
                    {
                        [QuickPlayEventsManager.Tickets] = new()
                        {
                            Amount = 0,
                            EnergyRegenTime = TimeUtils.ServerUnix(),
                        },
                    },
                }
            );
        Assert.Equal((true, 0), (quickPlay.IsEventEnabled, offer.Items.Count));
        _app.Skip(TimeSpan.FromSeconds(Recharge + 1));
        Assert.Single(offer.Items);
        _app.Skip(TimeSpan.FromSeconds(Recharge));
        Assert.Equal((false, 0), (quickPlay.IsEventEnabled, offer.Items.Count));
    }

    private static JObject Event(int lasts) =>
        JObject.FromObject(
            new
            {
                id = 7,
                type = "QuickPlayEventChallenge",
                status = "Published",
                started_at = TimeUtils.ServerUnix() - 60,
                ended_at = TimeUtils.ServerUnix() + lasts,
                min_versions = new Dictionary<string, float> { [""] = 0 },
                progress = Array.Empty<object>(),
            }
        );
}
