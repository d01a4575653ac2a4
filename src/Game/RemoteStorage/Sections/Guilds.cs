/*
 * What the player did about clubs and when, stored under "Domain.Guilds".
 */
using Brisko.Core.Util;
using Brisko.ObservableFramework;
using Lexaloo.Common.Observables;
using Newtonsoft.Json;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class Guilds : SubModel
    {
        public ObservableDictionary<long, long> AcceptedGameRequestMap { get; } = [];
        public NestedObservableHashSet<Pid> CurrentPlayerInvitedVrids { get; } = [];

        /// <summary>
        /// The document's name speaks of ids, but the values are the ends of cooldowns in
        /// milliseconds. Without the attribute the name would follow the member, and stored entries
        /// would no longer be found.
        /// </summary>
        [JsonProperty("ejectedGuildsIds")]
        public ObservableDictionary<long, long> EjectedCooldownEndTimestampsMillis { get; } = [];
        public Observable<bool> HasEverJoinedGuild { get; } = new(false);

        /// <summary>
        /// Null means that no time is stored, which 0 couldn't tell apart from a real one.
        /// </summary>
        [JsonProperty("lastRequestGameTime")]
        public Observable<long?> LastRequestGameTimeInMillis { get; } = new(null);

        [JsonProperty("lastSessionRecordedTimestamp")]
        public Observable<long?> LastSessionRecordedTimestampInMillis { get; } = new(null);

        [JsonProperty("rejectedGuildIds")]
        public ObservableDictionary<long, long> RejectedCooldownEndTimestampsMillis { get; } = [];
        public NestedObservableHashSet<GuildUserRequest> UserRequests { get; } = [];
    }
}
