/*
 * Stores one sound as a database record and offers it to the rest of the app as ISoundData. Public
 * properties of the same name and type meet most of the interface. The explicit members at the end
 * meet the rest: they pass on a property under another name or type, or give a fixed answer where
 * the record has no field.
 */
using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>A sound of the game.</summary>
[ProtoClass(312)]
public sealed class ProtoSound : ProtoData, ISoundData
{
    [ProtoMember(2)]
    [Address(AddressKind.Sound)]
    public string[] SoundFiles { get; set; } = [];

    [ProtoMember(3)]
    public bool Loop { get; set; }

    /// <summary>
    /// Reads as Music, the zero of SoundGroupType, when it isn't set. The interface shows it as
    /// GroupType.
    /// </summary>
    [ProtoMember(5)]
    public SoundGroupType Group { get; set; }

    /// <summary>A note of the sound's author.</summary>
    [ProtoMember(6)]
    public string? Comment { get; set; }

    [ProtoMember(7)]
    public int ThrowawayChance { get; set; }

    [ProtoMember(8)]
    public int Priority { get; set; }

    [ProtoMember(9)]
    public string? MusicDuckingVolume { get; set; }

    [ProtoMember(10)]
    public string? FanfareDuckingVolume { get; set; }

    [ProtoMember(11)]
    public string? FxDuckingVolume { get; set; }

    [ProtoMember(12)]
    public float RestoreTime { get; set; }

    [ProtoMember(13)]
    public float RestoreOffset { get; set; }

    [ProtoMember(14)]
    public bool OverrideExisting { get; set; }

    [ProtoMember(15)]
    public float MusicFadeoutTime { get; set; }

    [ProtoMember(16)]
    public bool Is3D { get; set; }

    [ProtoMember(17)]
    [StoredOnly]
    public float MinDistance { get; set; }

    [ProtoMember(18)]
    [StoredOnly]
    public float MaxDistance { get; set; }

    [ProtoMember(19)]
    public int MaxSimultaneousVoices { get; set; }

    [ProtoMember(20)]
    public bool KillNewestIfMaxReached { get; set; }

    [ProtoMember(21)]
    [StoredOnly]
    public string? RackFeature { get; set; }

    [ProtoMember(24)]
    public string? MixerChannel { get; set; }

    [ProtoMember(25)]
    public float TimeToDuckingVolume { get; set; }

    [ProtoMember(26)]
    public float VolumeMin { get; set; }

    [ProtoMember(27)]
    public float VolumeMax { get; set; }

    [ProtoMember(28)]
    public float PitchMin { get; set; }

    [ProtoMember(29)]
    public float PitchMax { get; set; }

    /// <summary>
    /// An interface property must be met with its exact type, so the string array needs this
    /// second, explicit form.
    /// </summary>
    IReadOnlyList<string> ISoundData.SoundFiles => SoundFiles;
    SoundGroupType ISoundData.GroupType => Group;
    /// <summary>
    /// This and the three below have no stored field, so they answer the same for every ProtoSound.
    /// </summary>
    bool ISoundData.MinimizeRepeat => false;
    IReadOnlyList<string> ISoundData.Tags => [];
    string ISoundData.AbortTag => "";
    float ISoundData.AbortFadeTimeSeconds => 0;
}
