/*
 * Keeps, for each sound group, the volumes that other groups hold it down to, and glides the group
 * towards their product. The Started and Ended methods only add or remove such entries and start
 * the time anew. The volume itself moves in UpdateDucking, which has to be called every frame
 * while IsGliding is true.
 */
using System.Globalization;
using Brisko.Core.QLogger;
using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Turns the other groups down while a fanfare or a voice is heard, and brings them back.</summary>
internal sealed class SoundDuckHelper(SoundSystem soundSystem)
{
    private const float DefaultRampTimeSeconds = 0.1f;

    /// <summary>
    /// Has an entry for each group from the start, so lookups by type need no check.
    /// </summary>
    private readonly Dictionary<SoundGroupType, DuckInfo> _duckInfo = Enum.GetValues<SoundGroupType>()
        .ToDictionary(static type => type, static _ => new DuckInfo());

    public bool IsGliding => _duckInfo.Values.Any(static info => info.TimeToTarget > 0);

    /// <summary>
    /// Nothing ducks music in its own name, so this only starts a glide of 0.1 seconds; a fanfare
    /// or voice still in progress keeps its hold.
    /// </summary>
    public void MusicStarted() => RestoreGroup(SoundGroupType.Music, SoundGroupType.Music, 0);

    public void FanfareStarted(ISoundData data)
    {
        RestoreGroup(SoundGroupType.Fanfare, SoundGroupType.Fanfare, 0);
        DuckGroup(SoundGroupType.Music, SoundGroupType.Fanfare, data.MusicDuckingVolume, data.TimeToDuckingVolume);
        DuckGroup(SoundGroupType.Fx, SoundGroupType.Fanfare, data.FxDuckingVolume, data.TimeToDuckingVolume);
    }

    public void FanfareEnded(ISoundData data)
    {
        RestoreGroup(SoundGroupType.Music, SoundGroupType.Fanfare, data.RestoreTime);
        // The smallest time above 0 brings effects back at the next update; a plain 0 would become
        // the default ramp of 0.1 seconds.
        RestoreGroup(SoundGroupType.Fx, SoundGroupType.Fanfare, float.Epsilon);
    }

    public void VoStarted(ISoundData data)
    {
        RestoreGroup(SoundGroupType.Vo, SoundGroupType.Vo, float.Epsilon);
        DuckGroup(SoundGroupType.Music, SoundGroupType.Vo, data.MusicDuckingVolume, data.TimeToDuckingVolume);
        DuckGroup(SoundGroupType.Fanfare, SoundGroupType.Vo, data.FanfareDuckingVolume, data.TimeToDuckingVolume);
        DuckGroup(SoundGroupType.Fx, SoundGroupType.Vo, data.FxDuckingVolume, data.TimeToDuckingVolume);
    }

    public void VoEnded(ISoundData data)
    {
        // The same three groups that VoStarted ducks; one left out would stay down.
        foreach (var type in (SoundGroupType[])[SoundGroupType.Music, SoundGroupType.Fanfare, SoundGroupType.Fx])
            RestoreGroup(type, SoundGroupType.Vo, data.RestoreTime);
    }

    public void UpdateDucking()
    {
        foreach (var (type, info) in _duckInfo)
        {
            if (info.TimeToTarget > 0)
                info.Glide(soundSystem.GetSoundGroup(type), Clock.Delta);
        }
    }

    private void DuckGroup(SoundGroupType target, SoundGroupType instigator, string? volumeParam, float timeToVolume)
    {
        // A sound that gives no volume for a group leaves that group alone.
        if (string.IsNullOrEmpty(volumeParam))
            return;
        if (!float.TryParse(volumeParam, CultureInfo.InvariantCulture, out var volume))
        {
            Log<SoundDuckHelper>.Warn("Bad sound Duck Volume. Check ProtoData for ducking vol = {0}", volumeParam);
            return;
        }
        volume = MathF.Min(volume * soundSystem.GetSoundGroup(SoundGroupType.Music).Volume, SoundSystem.MaxVolume);
        // A time of 0 would count as already there, and the glide would never run; the smallest
        // time above it is over after one step.
        _duckInfo[target].Begin(instigator, volume, timeToVolume == 0 ? float.Epsilon : timeToVolume);
    }

    private void RestoreGroup(SoundGroupType target, SoundGroupType instigator, float timeToVolume) =>
        _duckInfo[target]
            .Begin(instigator, SoundSystem.MaxVolume, timeToVolume == 0 ? DefaultRampTimeSeconds : timeToVolume);

    /// <summary>What other groups hold one down to, and its way there.</summary>
    private sealed class DuckInfo
    {
        private readonly Dictionary<SoundGroupType, float> _duckedByGroupVolumes = [];
        private float _currentTimeToTarget;

        /// <summary>0 when it is there.</summary>
        public float TimeToTarget { get; private set; }

        public void Begin(SoundGroupType instigator, float volume, float timeToTarget)
        {
            // The maximum means no hold, so the entry goes. Otherwise the lowest request of an
            // instigator wins: one that holds 0.3 and then asks for 0.5 stays at 0.3.
            if (volume == SoundSystem.MaxVolume)
                _duckedByGroupVolumes.Remove(instigator);
            else if (volume < _duckedByGroupVolumes.GetValueOrDefault(instigator, SoundSystem.MaxVolume))
                _duckedByGroupVolumes[instigator] = volume;
            (TimeToTarget, _currentTimeToTarget) = (timeToTarget, 0);
        }

        /// <summary>
        /// Needs a TimeToTarget above 0, which UpdateDucking checks, since it divides by it.
        /// </summary>
        public void Glide(SoundGroup group, float seconds)
        {
            _currentTimeToTarget += seconds;
            var target = _duckedByGroupVolumes.Values.Aggregate(SoundSystem.MaxVolume, static (a, b) => a * b);
            // Starts from the present volume at each step, so the steps aren't even: from 1 to 0
            // in four equal frames it passes 0.75, 0.375 and about 0.09, and lands on 0 as the
            // share reaches 1.
            group.SetVolume(float.Lerp(group.Volume, target, Math.Clamp(_currentTimeToTarget / TimeToTarget, 0, 1)));
            if (_currentTimeToTarget >= TimeToTarget)
                TimeToTarget = 0;
        }
    }
}
